import { Component, type Type } from '@angular/core';
import { SelectComponent } from '../../shared/controls/select/select.component';
import { ToggleComponent } from '../../shared/controls/toggle/toggle.component';
import { AccountHeaderComponent } from '../../account/frame/account-header.component';
import { CurrencyComponent } from '../../shared/widgets/currency/currency.component';
import { EventBetTypeItemComponent } from '../../sports/catalogue/odds-button/event-bet-type-item.component';
import type { EventBetTypeItem } from '../../core/wire/catalogue';
import { BetTypesComponent } from '../../sports/section/lists/bet-types.component';

const price = (id: number, odds: number): EventBetTypeItem => ({
  id,
  odds,
  shortName: '1X2'[id]!,
  active: true,
  bettingAllowed: true,
});

@Component({
  selector: 'kq-kit-races',
  templateUrl: './races.component.html',
  styleUrls: ['./looks.css', '../../horse-racing/styles/live-pictures.css', '../../horse-racing/styles/race-lists.css'],
})
class KitRacesComponent {}

@Component({
  selector: 'kq-kit-race',
  templateUrl: './race.component.html',
  styleUrls: [
    './looks.css',
    '../../horse-racing/styles/bet-types.css',
    '../../horse-racing/styles/race.css',
    '../../horse-racing/styles/runners.css',
    '../../horse-racing/styles/selection-bar.css',
    '../../shared/widgets/silk.css',
  ],
})
class KitRaceComponent {}

@Component({
  selector: 'kq-kit-draws',
  imports: [CurrencyComponent, SelectComponent],
  templateUrl: './draws.component.html',
  styleUrls: ['./looks.css', '../../draw-games/styles/draws.css'],
})
class KitDrawsComponent {
  protected readonly numbers = Array.from({ length: 49 }, (_, index) => index + 1);
  protected readonly picked = [4, 11, 19, 23, 27, 33, 46];
}

@Component({
  selector: 'kq-kit-roulette',
  templateUrl: './roulette.component.html',
  styleUrls: ['./looks.css', '../../instant-games/styles/roulette.css'],
})
class KitRouletteComponent {}

@Component({
  selector: 'kq-kit-virtual-league',
  imports: [BetTypesComponent, EventBetTypeItemComponent],
  templateUrl: './virtual-league.component.html',
  styleUrls: ['./looks.css', '../../virtual/styles/virtual-menu.css', '../../virtual/styles/instant-league.css'],
})
class KitVirtualLeagueComponent {
  protected readonly betTypes = ['Match result', 'Double chance', 'Both teams to score'].map((name, id) => ({
    id: id + 1,
    name,
  }));
  protected readonly prices = [price(0, 1.42), price(1, 4.6), price(2, 6.5)];
}

@Component({
  selector: 'kq-kit-virtual-race',
  templateUrl: './virtual-race.component.html',
  styleUrls: [
    './looks.css',
    '../../virtual/styles/stream.css',
    '../../virtual/styles/virtual-race.css',
    '../../shared/widgets/silk.css',
  ],
})
class KitVirtualRaceComponent {}

@Component({
  selector: 'kq-kit-payments',
  imports: [AccountHeaderComponent, CurrencyComponent, ToggleComponent],
  templateUrl: './payments.component.html',
  styleUrls: ['./looks.css', '../../payments/styles/providers.css', '../../payments/styles/payment.css'],
})
class KitPaymentsComponent {}

@Component({
  selector: 'kq-kit-limits',
  imports: [AccountHeaderComponent, CurrencyComponent, SelectComponent],
  templateUrl: './limits.component.html',
  styleUrls: [
    './looks.css',
    '../../account/styles/limits.css',
    '../../account/styles/break.css',
    '../../payments/styles/payment.css',
  ],
})
class KitLimitsComponent {}

/**
 * Looks that wait for the views of their sections, with examples in place of data. Each fills a page, so it is shown
 * only at its own address. A view that is built takes over the sheet, and its card goes.
 */
export const waitingLooks: Type<unknown>[] = [
  KitRacesComponent,
  KitRaceComponent,
  KitDrawsComponent,
  KitRouletteComponent,
  KitVirtualLeagueComponent,
  KitVirtualRaceComponent,
  KitPaymentsComponent,
  KitLimitsComponent,
];
