import type { HorseRaceFormula, ManualOddsBoost, OddsBoost } from '../../core/wire/catalogue';
import {
  BetCategoryType,
  DrawGameBetType,
  EventType,
  FlexiType,
  HorseRacingFormulaKeyType,
} from '../../core/wire/enumerations';
import type { BetLine } from '../../bet-slip/model/bet-line';
import { createManualOddsBoostBetLine, createOddsBoostBetLine } from '../../bet-slip/model/boost-line';

const OPEN = {
  eventDate: new Date(Date.now() + 3_600_000),
  active: true,
  bettingAllowed: true,
  baseAmount: 1,
  minimumAmountIncrement: 0.5,
  maximumAmount: 100,
};

const RACE: BetLine = {
  ...OPEN,
  betCategoryType: BetCategoryType.VirtualFixedOdds,
  eventType: EventType.Race,
  eventId: 8841,
  eventName: 'Moonlight Mile (8841)',
  entryPointId: 8001,
  betTypeId: 20001,
  eventBetTypeId: 88410,
  eventBetTypeName: 'Winner',
};

const POOL: BetLine = {
  ...OPEN,
  betCategoryType: BetCategoryType.HorseRacingMutualInternationalPool,
  eventType: EventType.HorseRace,
  eventId: 14,
  eventNumber: 4,
  eventName: 'Prix des Lanternes Bleues',
  meeting: { number: 1, name: 'Valmorin-les-Prés' },
  betTypeId: 8,
  eventBetTypeId: 140,
  eventBetTypeName: 'Tiercé',
  baseStake: 1,
  multiplier: 1,
  flexi: FlexiType.Flexi50,
  selectionLength: 3,
  baseList: ['5', '2', 'X'],
  associatedList: ['3', '8', '11'],
  formula: {
    key: HorseRacingFormulaKeyType.PartWheel,
    allOrdersAllowed: true,
    replacementAllowed: true,
  } as HorseRaceFormula,
  runners: [
    'Kiosque à Vent',
    'Civic Umbrella',
    'Kitestring Kate',
    'Lantern Jack',
    'Saffron Tide',
    'Old Almanac',
  ].flatMap((horseName, place) => [
    { number: 2 * place + 1, horseName, nonRunner: false },
    { number: 2 * place + 2, horseName: `${horseName} II`, nonRunner: place === 4 },
  ]) as unknown as BetLine['runners'],
};

const DRAW: BetLine = {
  ...OPEN,
  betCategoryType: BetCategoryType.DrawGame,
  eventType: EventType.DrawGame,
  eventId: 71,
  eventName: 'Lotto 5/90',
  entryPointId: 9001,
  betTypeId: 41002,
  eventBetTypeId: 710,
  eventBetTypeName: 'Five numbers',
  baseList: ['7', '19', '23', '54', '88'],
  extraList: ['3'],
  minBaseSelection: 5,
  allowedMultipliers: [1, 2, 5],
  multiplier: 1,
};

const NUMBERS: BetLine = {
  ...OPEN,
  betCategoryType: BetCategoryType.VirtualFixedOdds,
  eventType: EventType.NumbersGame,
  eventId: 91,
  eventName: 'Lucky numbers',
  entryPointId: 8001,
  betTypeId: 30040,
  eventBetTypeId: 910,
  eventBetTypeName: 'Numbers drawn',
  baseList: ['4', '8', '15'],
  maxOdds: 50,
};

const match = (id: number, homeTeamName: string, awayTeamName: string) => ({
  event: { id, homeTeamName, awayTeamName, entryPointId: 101, expectedStart: OPEN.eventDate.toISOString() },
  eventBetType: { id: id * 10, name: 'Match result', ...OPEN },
  eventBetTypeItem: { id: id * 100, shortName: homeTeamName, odds: 2, active: true, bettingAllowed: true },
});

const BOOST: OddsBoost = {
  id: 5,
  name: 'Three favourites',
  fixedOdds: 6.5,
  initialFixedOdds: 5.8,
  details: [
    match(1, 'Kingsmere', 'Port Aster'),
    match(2, 'Westhaven', 'Dunmore Athletic'),
    match(3, 'Alder Town', 'Northgate United'),
  ],
};

const OFFER = {
  id: 6,
  name: 'Kingsmere win without a goal against',
  fixedOdds: 3.2,
  eventId: 1,
  entryPointId: 101,
  homeTeamName: 'Kingsmere',
  awayTeamName: 'Port Aster',
  ...OPEN,
} as unknown as ManualOddsBoost;

/** Lines of each kind, as their sections put them on the slip. */
export const EXAMPLE_LINES: Readonly<Record<string, readonly BetLine[]>> = {
  race: [
    { ...RACE, eventBetTypeItemId: 1, eventBetTypeItemName: '3 Civic Umbrella', odds: 2.9 },
    { ...RACE, baseList: ['3', '7', '12'], combinations: [{ fixedOdds: 4.5 }, { fixedOdds: 12 }, { fixedOdds: 7.25 }] },
    { ...RACE, baseList: ['3', '7'], combinations: [{ fixedOdds: 12.4 }], active: false },
  ] as BetLine[],
  pool: [POOL],
  draw: [
    DRAW,
    {
      ...DRAW,
      eventId: 72,
      eventBetTypeId: 720,
      betTypeId: DrawGameBetType.Mariage,
      baseList: ['0917'],
      extraList: [],
    },
  ],
  numbers: [NUMBERS, { ...NUMBERS, eventBetTypeId: 911, odds: 3.4, baseList: ['1', '2'], extraList: ['9'] }],
  boost: [createOddsBoostBetLine(BOOST), createManualOddsBoostBetLine(OFFER)],
};
