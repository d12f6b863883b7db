import { Component, input, output } from '@angular/core';
import type { CategoryBetType } from '../../../core/wire/catalogue';

/** The markets to choose from above a list of matches. */
@Component({
  selector: 'kq-bet-types',
  template: `
    @for (betType of betTypes(); track betType.id) {
      <button
        type="button"
        [class.selected]="betType.id === selectedBetTypeId()"
        [attr.aria-pressed]="betType.id === selectedBetTypeId()"
        (click)="betTypeSelected.emit(betType)"
      >
        {{ betType.name }}
      </button>
    }
  `,
  styleUrl: './bet-types.component.css',
})
export class BetTypesComponent {
  readonly betTypes = input<readonly CategoryBetType[]>();
  readonly selectedBetTypeId = input<number>();
  readonly betTypeSelected = output<CategoryBetType>();
}
