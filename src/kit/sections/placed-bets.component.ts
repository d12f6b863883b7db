import { Component } from '@angular/core';
import type { BetSystem, BetSystemLine } from '../../core/wire/placed-bet';
import { BetSystemComponent } from '../../placed-bets/bet-system.component';
import { placedBet, placedLine } from '../../placed-bets/testing/records';

const soon = new Date(Date.now() + 5 * 3_600_000).toISOString();
const open: Partial<BetSystemLine> = { state: 'Pending', eventDate: soon };
const tennis = {
  entryPointId: 103,
  homeTeamName: 'T. Okafor',
  awayTeamName: 'J. Marchetti',
  categories: ['Clay Masters'],
};
const halves = (home: string, away: string) => ({
  scores: [{ type: 'Period1', homeTeamScore: home, awayTeamScore: away }],
});
const boostedMatch = (eventId: number, homeTeamName: string, awayTeamName: string) => ({
  eventId,
  entryPointId: 101,
  homeTeamName,
  awayTeamName,
  expectedStart: soon,
});
const race = {
  eventName: 'Prix des Embruns',
  eventType: 'HorseRace',
  meetingNumber: 2,
  raceNumber: 5,
  selectionName: '4 - 7 - 1 - 9',
  selectionType: 9,
  multiValue: 4,
  allOrders: true,
  replacementHorse: 3,
} as const;
const draw = { eventName: 'Lotto 6/49', eventType: 'DrawGame', eventBetTypeName: 'Six numbers' } as const;
const virtual = { eventType: 'Match', entryPointId: 8019, round: 12, eventBetTypeName: 'Result' } as const;

/** A placed bet of every product, in the states that look different. */
@Component({
  selector: 'kq-kit-placed-bets',
  imports: [BetSystemComponent],
  template: `
    <h2>Placed bets</h2>
    @for (bet of bets; track bet.id) {
      <kq-bet-system shouldDisplayBetCodeButton canRebet [betSystem]="bet" />
    }
    <h3>On a ticket, and without its frame</h3>
    <kq-bet-system isTicket [betSystem]="bets[1]!" />
    <kq-bet-system hideSection [betSystem]="bets[0]!" />
  `,
  styles: `
    :host {
      background: none;
    }
  `,
  host: { class: 'wide' },
})
export class KitPlacedBetsComponent {
  protected readonly bets: BetSystem[] = [
    {
      type: 'Multiple',
      betLines: [
        placedLine(halves('2', '0')),
        placedLine({ ...tennis, ...open, isLive: true, odds: 2.28 }),
        placedLine({ ...open, odds: 1.85 }),
        placedLine({ ...open, odds: 1.3 }),
        placedLine({ ...open, odds: 1.44 }),
      ],
      canBeCashedout: true,
      cashoutAmount: 17.4,
      maxPayout: 237.41,
    },
    {
      state: 'Won',
      betLines: [placedLine({ ...halves('3', '1'), odds: 1.95 })],
      totalStake: 20,
      isFreeBet: true,
      earning: 12_039,
    },
    {
      state: 'Lost',
      type: 'Multiple',
      isFreeBet: true,
      betLines: [
        placedLine(halves('2', '2')),
        placedLine({ ...tennis, state: 'Refunded', odds: 1.62 }),
        placedLine({ ...halves('0', '0'), state: 'Lost' }),
        placedLine(),
      ],
    },
    {
      type: 'System',
      k: 2,
      n: 3,
      betLines: [open, open, open].map(placedLine),
      requiresApproval: true,
      partnerName: 'Nok',
    },
    { state: 'CashedOut', bettingTaxAmount: 1, totalStake: 9, earning: 12.5, freeEarning: 2 },
    { state: 'Cancelled', betLines: [placedLine({ state: 'Cancelled' })], earning: 10 },
    {
      betLines: [
        placedLine({
          ...open,
          oddsBoostId: 1,
          oddsBoostName: 'Two home wins',
          oddsBoostDetails: [
            {
              ...boostedMatch(1, 'Kingsmere', 'Port Aster'),
              eventBetTypeName: 'Result',
              eventBetTypeItemName: 'Kingsmere',
            },
            {
              ...boostedMatch(2, 'Torrevella', 'Deportivo Luna'),
              eventBetTypeName: 'Goals',
              eventBetTypeItemName: 'Over 2.5',
            },
          ],
        }),
      ],
    },
    {
      betLines: [
        placedLine({
          ...open,
          manualOddsBoostId: 1,
          manualOddsBoostName: 'Both teams score in both matches',
          manualOddsBoostDetails: [
            boostedMatch(1, 'Kingsmere', 'Port Aster'),
            boostedMatch(2, 'Alder Town', 'Northgate'),
          ],
        }),
      ],
    },
    {
      betCategory: 'HorseRacingMutualOperatorPool',
      state: 'Won',
      betLines: [placedLine(race)],
      totalStake: 3,
      earning: 64.2,
    },
    {
      betCategory: 'DrawGame',
      state: 'Lost',
      betLines: [
        placedLine({ ...draw, state: 'Lost', baseList: [4, 11, 18, 27, 33, 46], extraList: [7] }),
        placedLine({
          ...draw,
          state: 'Lost',
          eventBetTypeName: 'Loto4',
          betTypeId: 40037,
          baseList: ['123/2'],
          selectionDigest: '123/2',
        }),
      ],
    },
    {
      betCategory: 'VirtualFixedOdds',
      type: 'Multiple',
      betLines: [
        placedLine({ ...virtual, state: 'Pending', odds: 2.5 }),
        placedLine({
          ...virtual,
          eventType: 'NumbersGame',
          eventName: 'Keno',
          odds: undefined,
          minOdds: 2,
          maxOdds: 14,
        }),
      ],
    },
  ].map((bet, index) => placedBet({ id: 48213300 + index, ...(bet as Partial<BetSystem>) }));
}
