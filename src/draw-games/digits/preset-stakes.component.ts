import { Component, computed, inject, input, output } from '@angular/core';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

const USUAL = [50, 100, 250];

/** The operator's usual stakes for draws, from the least stake on, and a way to clear the stake. Needs an `aria-label`. */
@Component({
  selector: 'kq-preset-stakes',
  imports: [I18nPipe],
  host: { class: 'pulled', role: 'group' },
  template: `
    <button type="button" [attr.aria-label]="'DRAW_GAMES.ERASE' | i18n" (click)="chosen.emit(null)">
      <i class="icon kq-erase" aria-hidden="true"></i>
    </button>
    @for (stake of offered(); track stake) {
      <button type="button" [attr.aria-pressed]="stake === amount()" (click)="chosen.emit(stake)">{{ stake }}</button>
    }
  `,
  styles: `
    @layer components {
      :host {
        gap: 0.375rem;
      }
      button {
        flex: none;
        display: grid;
        place-items: center;
        min-inline-size: var(--tap);
        block-size: var(--tap);
        border-radius: var(--radius-round);
        background: var(--price);
        color: var(--price-text);
        font-size: var(--text-sm);
        font-weight: var(--strong);
      }
      @media (max-width: 359px) {
        button {
          min-inline-size: 2.5rem;
        }
      }
      @media (hover: hover) {
        button:hover {
          background: var(--price-hover);
        }
      }
      button:first-child {
        background: none;
        color: var(--text);
      }
      [aria-pressed='true'] {
        background: var(--pick-soft);
        color: var(--pick-text);
        box-shadow: inset 0 0 0 2px var(--pick-text);
      }
    }
  `,
})
export class PresetStakesComponent {
  readonly amount = input.required<number | null>();
  readonly baseAmount = input.required<number>();
  /** Null clears the stake. */
  readonly chosen = output<number | null>();

  private readonly stakes =
    inject(OperatorConfigurationToken).global?.predefinedStakes?.drawGameFixedOddsPredefinedStakes ?? USUAL;
  protected readonly offered = computed(() => this.stakes.filter((stake) => stake >= this.baseAmount()));
}
