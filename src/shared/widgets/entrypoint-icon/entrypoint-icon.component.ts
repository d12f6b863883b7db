import { Component, inject, input, type OnChanges } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, filter, map, Subject, switchMap } from 'rxjs';
import { EventCategoriesService } from '../../../core/catalogue/event-categories.service';
import { InlineSvgComponent } from '../inline-svg/inline-svg.component';

/** The icon that the catalogue gives to a sport or another product. An unknown one leaves the last icon in place. */
@Component({
  selector: 'kq-entrypoint-icon',
  imports: [InlineSvgComponent],
  template: `
    @if (address(); as address) {
      <kq-inline-svg [src]="address" />
    }
  `,
  styles: `
    @layer components {
      :host {
        display: inline-block;
        inline-size: var(--icon-md);
        block-size: var(--icon-md);
      }
      kq-inline-svg {
        display: block;
        inline-size: 100%;
        block-size: 100%;
      }
    }
  `,
})
export class EntrypointIconComponent implements OnChanges {
  readonly entryPointId = input.required<number>();
  private readonly catalogue = inject(EventCategoriesService);
  private readonly ids = new Subject<number>();
  protected readonly address = toSignal(
    this.ids.pipe(
      switchMap((id) =>
        this.catalogue.getEntryPoints().pipe(
          map((all) => all.find((one) => one.id === id)?.iconUrl),
          filter((address) => !!address),
          catchError(() => EMPTY),
        ),
      ),
    ),
  );

  // Before the first paint, so that an icon that the server has sent stays in place.
  ngOnChanges(): void {
    this.ids.next(this.entryPointId());
  }
}
