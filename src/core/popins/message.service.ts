import { inject, Injectable, type Type } from '@angular/core';
import { type Observable, Subject, take } from 'rxjs';
import { I18nService } from '../translations/i18n.service';
import {
  type ComponentPopinRequest,
  DEFAULT_POPIN_OPTIONS,
  type HeaderMessage,
  type PopinAnswer,
  type PopinOptions,
  type PopinProps,
  type TextPopinRequest,
} from './popin-request';

/**
 * Emits once when the message was closed, and ends. When another popin or another page has taken it away, it ends
 * without a value: whoever holds something back until then lets go in `complete`, or adds a teardown.
 */
export interface SentMessage<T = void> {
  closed: Observable<T>;
}

/** Asks the page frame to show a text or a view in a popin, and tells how it was closed. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly i18n = inject(I18nService);
  private readonly messages = new Subject<TextPopinRequest>();
  private readonly components = new Subject<ComponentPopinRequest>();
  private readonly headers = new Subject<HeaderMessage>();

  readonly message$ = this.messages.asObservable();
  readonly component$ = this.components.asObservable();
  readonly header$ = this.headers.asObservable();

  sendI18nMessage(key: string, ...parameters: unknown[]): SentMessage {
    const answer = onlyAnswer<void>();
    this.i18n
      .translate(key, ...parameters)
      .pipe(take(1))
      .subscribe((msg) => this.messages.next({ msg, onclosed: () => answer.close(), ontaken: answer.end }));
    return { closed: answer.closed };
  }

  sendComponentMessage<View>(
    component: Type<View>,
    props: PopinProps<NoInfer<View>> | null = null,
    options: PopinOptions = DEFAULT_POPIN_OPTIONS,
  ): SentMessage<PopinAnswer<View>> {
    const answer = onlyAnswer<PopinAnswer<View>>();
    this.components.next({
      component,
      props,
      options,
      onclosed: (value) => answer.close(value as PopinAnswer<View>),
      ontaken: answer.end,
    });
    return { closed: answer.closed };
  }

  sendHeaderMessage(key: string, value: unknown): SentMessage {
    const answer = onlyAnswer<void>();
    this.headers.next({ key, value, onclosed: () => answer.close() });
    return { closed: answer.closed };
  }
}

function onlyAnswer<T>(): { closed: Observable<T>; close: (value: T) => void; end: () => void } {
  const closed = new Subject<T>();
  return {
    closed: closed.asObservable(),
    close: (value) => {
      closed.next(value);
      closed.complete();
    },
    end: () => closed.complete(),
  };
}
