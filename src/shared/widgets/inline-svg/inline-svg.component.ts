import { Component, inject, input, type OnChanges } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, Subject, switchMap } from 'rxjs';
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
      /* Whatever size the file gives itself. */
      :host ::ng-deep svg {
        display: block;
        inline-size: 100%;
        block-size: 100%;
      }
    }
  `,
  host: { '[innerHTML]': 'drawing()' },
})
export class InlineSvgComponent implements OnChanges {
  readonly src = input.required<string>();
  private readonly files = inject(SvgFiles);
  private readonly sources = new Subject<string>();
  protected readonly drawing = toSignal(
    this.sources.pipe(switchMap((src) => this.files.load(src).pipe(catchError(() => EMPTY)))),
  );

  // Before the first paint, so that a drawing that the server has sent stays in place.
  ngOnChanges(): void {
    this.sources.next(this.src());
  }
}
