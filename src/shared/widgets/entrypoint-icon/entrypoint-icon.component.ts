import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, filter, map, switchMap } from 'rxjs';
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
export class EntrypointIconComponent {
  readonly entryPointId = input.required<number>();
  private readonly catalogue = inject(EventCategoriesService);
  protected readonly address = toSignal(
    toObservable(this.entryPointId).pipe(
      switchMap((id) =>
        this.catalogue.getEntryPoints().pipe(
          map((all) => all.find((one) => one.id === id)?.iconUrl),
          filter((address) => !!address),
          catchError(() => EMPTY),
        ),
      ),
    ),
  );
}
