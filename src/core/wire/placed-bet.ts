import type { EventScore } from './catalogue.ts';
import type {
  BetCategoryType,
  BetLineStateType,
  BetState,
  BetSystemType,
  EventType,
  PreEventOrLiveType,
  TicketState,
} from './enumerations.ts';

/** A bet that has been placed: its lines, what was staked on them, and what became of it. */
export interface BetSystem {
  /** The reference that customers are shown. */
  id: number;
  type: BetSystemType;
  betCategory: BetCategoryType;
  betDate: string;
  state: BetState;
  /** Through whom it was placed, if through anybody. */
  partnerName?: string;
  requiresApproval?: boolean;
  /** Read only with `requiresApproval`. */
  requiresRetailWithdraw?: boolean;
  isFreeBet?: boolean;
  /** A system combines its `n` lines `k` at a time. */
  k?: number;
  n?: number;
  /** At least one. */
  betLines: BetSystemLine[];
  canBeCashedout?: boolean;
  cashoutAmount?: number;
  /** Without the tax on stakes: the customer has paid this and `bettingTaxAmount`. */
  totalStake: number;
  /** The part of `totalStake` on each combination. */
  systemStake: number;
  bettingTaxAmount?: number;
  paymentTaxAmount?: number;
  /** Without the tax on winnings: they were this and `paymentTaxAmount`. */
  earning?: number;
  freeEarning?: number;
  maxPayout?: number;
}

/** A line of a placed bet. It never has an `id`: that tells it from an event. */
export interface BetSystemLine {
  state: BetLineStateType;
  eventId: number;
  eventName: string;
  eventDate: string;
  eventType: EventType;
  entryPointId: number;
  eventBetTypeName?: string;
  selectionName: string;
  /** The bet type's id. */
  selectionType: number;
  odds?: number;
  homeTeamName?: string;
  awayTeamName?: string;

  // Sports.
  eventBetTypeItemId?: number;
  displayId?: number;
  /** When the bet was placed: before the match or during it. */
  preEventOrLive?: PreEventOrLiveType;
  /** The match can also be bet on while it is played. */
  isLive?: boolean;
  /** Innermost first. */
  categories?: string[];
  /** From here on only when the match is over. */
  scores?: EventScore[];
  homeTeamScore?: string;
  awayTeamScore?: string;
  oddsBoostId?: number;
  oddsBoostName?: string;
  oddsBoostDetails?: PlacedOddsBoostDetail[];
  manualOddsBoostId?: number;
  manualOddsBoostName?: string;
  manualOddsBoostDetails?: PlacedManualOddsBoostDetail[];

  // Draws.
  betTypeId?: number;
  baseList?: (number | string)[];
  extraList?: number[];
  selectionDigest?: string;

  // Horse races.
  meetingNumber?: number;
  raceNumber?: number;
  booster?: boolean;
  iconUrl?: string;
  multiValue?: number;
  allOrders?: boolean;
  replacementHorse?: number;

  // Virtual sports.
  round?: number;
  minOdds?: number;
  maxOdds?: number;
}

export interface PlacedOddsBoostDetail {
  eventId: number;
  entryPointId: number;
  homeTeamName: string;
  awayTeamName: string;
  expectedStart: string;
  eventBetTypeName: string;
  eventBetTypeItemName: string;
}

export interface PlacedManualOddsBoostDetail {
  eventId: number;
  entryPointId?: number;
  homeTeamName: string;
  awayTeamName: string;
  expectedStart: string;
}

/** Answer of the ticket check; without a body there is no such ticket. */
export interface TicketCheckResult {
  state: TicketState;
  betSystems: BetSystem[];
}

/** One of the latest big wins, its winner half hidden. */
export interface TopWinBet {
  customerLogin: string;
  /** 1 and 2 races, 3 and 6 sports, 4 and 7 draws, 5 virtual sports, 8 instant games. */
  betCategoryId: number;
  paidAmount: number;
  settledFixedOdds?: number;
  betSystem?: BetSystem;
}
