import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, map, switchMap, take } from 'rxjs';
import { BetTypesService } from '../../../core/catalogue/bet-types.service';
import { ForeignMarkupService } from '../../foreign/foreign-markup.service';
import { LoaderComponent } from '../loader/loader.component';

/** The platform's explanation of a kind of market. While there is none, the popin can still be closed. */
@Component({
  selector: 'kq-bet-type-infos-details',
  imports: [LoaderComponent],
  template: `
    @if (explanation(); as explanation) {
      <div [innerHTML]="explanation"></div>
    } @else {
      <kq-loader />
    }
  `,
  styles: `
    @layer components {
      :host {
        display: block;
        max-inline-size: 70vw;
        padding-inline-end: 1.5rem;
      }
      @media (min-width: 700px) {
        :host {
          max-inline-size: 40vw;
        }
      }
      @media (min-width: 1536px) {
        :host {
          max-inline-size: 30vw;
        }
      }
    }
  `,
})
export class BetTypeInfosDetailsComponent {
  readonly betTypeId = input.required<number>();
  private readonly betTypes = inject(BetTypesService);
  private readonly foreign = inject(ForeignMarkupService);
  protected readonly explanation = toSignal(
    toObservable(this.betTypeId).pipe(
      take(1),
      switchMap((betTypeId) => this.betTypes.getExplanations(betTypeId)),
      map(({ html }) => this.foreign.cleanHtml(html)),
      catchError(() => EMPTY),
    ),
  );
}
