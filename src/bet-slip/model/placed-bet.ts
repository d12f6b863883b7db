import type { BetCategoryType, BetLineStateType, EventType, PreEventOrLiveType } from '../../core/wire/enumerations';

/** What a repetition reads of a placed bet. */
export interface PlacedBetToRepeat {
  readonly betCategory: BetCategoryType;
  readonly totalStake: number;
  readonly systemStake: number;
  readonly bettingTaxAmount?: number;
  readonly n?: number;
  readonly k?: number;
  readonly betLines: readonly PlacedLineToRepeat[];
}

export interface PlacedLineToRepeat {
  readonly state: BetLineStateType;
  readonly preEventOrLive?: PreEventOrLiveType;
  readonly eventDate: string;
  readonly eventType?: EventType;
  readonly eventId?: number;
  readonly eventName?: string;
  readonly entryPointId?: number;
  readonly displayId?: number;
  readonly eventBetTypeItemId?: number;
  readonly eventBetTypeName?: string;
  /** The bet type of the market. */
  readonly selectionType?: number;
  readonly selectionName?: string;
  readonly odds?: number;
  readonly homeTeamName?: string;
  readonly awayTeamName?: string;
  readonly isLive?: boolean;
  readonly categories?: readonly string[];
  readonly oddsBoostId?: number | null;
  readonly manualOddsBoostId?: number | null;
}
