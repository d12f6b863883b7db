import { Component, computed, input } from '@angular/core';
import type { BetCategoryType } from '../core/wire/enumerations';

const ICONS_BY_TYPE: Partial<Record<BetCategoryType, string>> = {
  HorseRacingMutualInternationalPool: 'kq-horse',
  HorseRacingMutualOperatorPool: 'kq-horse',
  SportsFixedOdds: 'kq-sports',
  DrawGame: 'kq-draw-games',
  VirtualFixedOdds: 'kq-virtualgames',
  InstantGame: 'kq-casino',
};

/** The platform's own numbers of the products. */
const ICONS_BY_ID: Record<number, string | undefined> = {
  1: 'kq-horse',
  2: 'kq-horse',
  3: 'kq-sports',
  4: 'kq-draw-games',
  5: 'kq-virtualgames',
  6: 'kq-sports',
  7: 'kq-draw-games',
  8: 'kq-casino',
};

/** The icon of the product that a bet belongs to. The id counts before the type. */
@Component({
  selector: 'kq-bet-category-icon',
  template: `<i [class]="icon()" aria-hidden="true"></i>`,
})
export class BetCategoryIconComponent {
  readonly betCategoryId = input<number>();
  readonly betCategoryType = input<BetCategoryType>();
  protected readonly icon = computed(() => {
    const id = this.betCategoryId();
    const type = this.betCategoryType();
    const icon = id ? ICONS_BY_ID[id] : type && ICONS_BY_TYPE[type];
    return icon ? `icon ${icon}` : '';
  });
}
