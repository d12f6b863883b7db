import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, switchMap } from 'rxjs';
import { SvgFiles } from './svg-files.service';

/** An SVG file as a part of the page, so that it takes the colour of the text. A failed fetch changes nothing. */
@Component({
  selector: 'kq-inline-svg',
  template: '',
  styles: `
    @layer components {
      :host {
        display: inline-block;
      }
    }
  `,
  host: { '[innerHTML]': 'drawing()' },
})
export class InlineSvgComponent {
  readonly src = input.required<string>();
  private readonly files = inject(SvgFiles);
  protected readonly drawing = toSignal(
    toObservable(this.src).pipe(switchMap((src) => this.files.load(src).pipe(catchError(() => EMPTY)))),
  );
}
