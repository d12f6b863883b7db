import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { of, switchMap } from 'rxjs';
import { BetTypesService } from '../../../core/catalogue/bet-types.service';
import { loadData } from '../../../core/loading/load-data';
import { ForeignMarkupService } from '../../foreign/foreign-markup.service';
import { MarkupDirective } from '../../foreign/markup.directive';
import { LoadStateComponent } from '../load-state/load-state.component';

/** The platform's explanation of a kind of market. */
@Component({
  selector: 'kq-bet-type-infos-details',
  imports: [LoadStateComponent, MarkupDirective],
  template: `
    @if (markup(); as markup) {
      <div [kqMarkup]="markup"></div>
    }
    <kq-load-state [of]="explanation" />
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
  protected readonly explanation = loadData({
    id: 'bet-type',
    request: this.betTypeId,
    load: (betTypeId) => this.betTypes.getExplanations(betTypeId),
  });
  protected readonly markup = toSignal(
    toObservable(this.explanation.value).pipe(
      switchMap((explanation) => (explanation?.html ? this.foreign.cleanHtml(explanation.html) : of(null))),
    ),
  );
}
