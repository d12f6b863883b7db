import { type ErrorHandler, inject } from '@angular/core';
import { WINDOW } from '../browser/window';
import { ProdToken } from '../configuration/tokens';

/** Receives every error that nothing else caught. Silent in production until switched on in the browser's console. */
export class AppErrorHandler implements ErrorHandler {
  constructor(
    private logInConsole: boolean,
    window: Window | null,
  ) {
    if (!window) return;
    Object.assign(window, {
      KqLogErrorInConsole: () => {
        this.logInConsole = true;
        console.log('%c Enabling error logging in console', 'background: #1991EB; color: white;');
      },
    });
  }

  handleError(error: unknown): void {
    if (this.logInConsole) console.error(error);
  }
}

export function errorHandlerFactory(): AppErrorHandler {
  return new AppErrorHandler(!inject(ProdToken), inject(WINDOW));
}
