import { Injectable, type Signal } from '@angular/core';
import type { Observable } from 'rxjs';
import type { BetCodeContent } from '../core/wire/betting';
import type { BetSystem } from '../core/wire/placed-bet';
import type { BetCategoryType, BetSystemType } from '../core/wire/enumerations';
import type { BetSlipAmounts } from './model/amounts';
import type { BetLine } from './model/bet-line';
import type {
  BetCodeLoadResult,
  BetSlipConfiguration,
  BetSlipInstantGameTransaction,
  BetSlipLinesUpdate,
  BetSlipRequestError,
  LastSelection,
  PlaceBetOutcome,
  SentBet,
} from './model/bet-slip';
import type { BetSlipMode } from './model/bet-slip-mode';

/**
 * The one bet slip of the application. It owns the picks, the stakes and the bet that is being placed; views show what
 * it publishes and report what the customer does. Each category has a slip of its own, kept for ten minutes.
 * Every stream but `$refreshEvent` gives its latest value at once.
 */
@Injectable({
  providedIn: 'root',
  useFactory: () => {
    throw new Error('The bet slip does not work yet.');
  },
})
export abstract class BetSlipService {
  abstract readonly $configuration: Observable<BetSlipConfiguration>;
  abstract readonly $mode: Observable<BetSlipMode>;
  abstract readonly $lines: Observable<BetSlipLinesUpdate>;
  abstract readonly $amounts: Observable<BetSlipAmounts>;
  /** The bet that was sent from this slip, until its confirmation is closed. Null while the customer edits. */
  abstract readonly $sentBet: Observable<SentBet | null>;
  /** Why the last bet or bet code was refused, until the customer changes the slip, asks again or has read it. */
  abstract readonly $failure: Observable<BetSlipRequestError | null>;
  /** A race must be loaded anew, because its runners have changed. */
  abstract readonly $refreshEvent: Observable<void>;

  /** The ids of the selections on the slip (`eventBetTypeItemId`). Changes only when the picks do, not with their odds. */
  abstract readonly selectedItems: Signal<ReadonlySet<number>>;

  /** Whether changes of odds are accepted at once. */
  abstract readonly acceptOddChange: Signal<boolean>;

  /** Puts the line on the slip, or takes an equal one off. Answers whether it is on the slip now. */
  abstract toggleBetLine(line: BetLine): boolean;

  /** False when the line was refused: the slip is locked, holds another category, or holds the same pick. */
  abstract addBetLine(line: BetLine, amount?: number): boolean;

  /** Sets a stake, by the line or by its place in `values`; an edited copy of a line replaces the line. */
  abstract updateBetLine(target: BetLine | number, amount?: number | null): void;

  /** Takes off the line, found by its number, else by its selection. */
  abstract removeBetLine(line: BetLine): void;
  abstract removeUnavailableBetLines(): void;
  abstract clear(): void;
  abstract hasBets(): boolean;

  /** False when the lines cannot be bet so. A mode that the customer chose stays until the slip is empty. */
  abstract changeMode(mode: BetSlipMode, chosenByCustomer?: boolean): boolean;

  /** Shows the slip of another category. Sections call it when they are entered. */
  abstract changeCurrentBetCategory(category: BetCategoryType): void;

  abstract setAcceptOddChange(accept: boolean): void;
  /** Accepts the odds that wait on the lines. */
  abstract applyNewOdds(): void;
  abstract useFreeBetChange(use: boolean): void;

  /** Whether the slip can be bet as it stands. */
  abstract isBetSlipValid(): boolean;
  abstract isBetLineAmountValid(line: BetLine, amount?: number): boolean;

  /**
   * Sends the slip, once, whether anybody listens or not. What becomes of it is told by `$sentBet` and `$failure`;
   * the answer here is for whoever asked: one outcome, or an error of the type `BetSlipRequestError`.
   */
  abstract placeBet(): Observable<PlaceBetOutcome>;

  /** Closes the confirmation of a placed bet. With `keepSelection` its picks are on the slip again, else it is empty. */
  abstract closeConfirmation(keepSelection: boolean): void;
  abstract dismissFailure(): void;

  /** Asks for a code of the bet just placed, or of the slip as it stands. Completes without a value when it has none. */
  abstract getBetCode(): Observable<{ code: string }>;
  abstract getBetFromBetCode(code: string): Observable<BetCodeContent>;
  /** Replaces the slip by the picks that a code stands for. */
  abstract rehydrateFromBetCode(code: string): Observable<BetCodeLoadResult>;
  /** Puts a placed bet on the slip again, as far as its picks can still be bet. */
  abstract replaceBetLines(bet: BetSystem, type: BetSystemType): Observable<boolean>;

  abstract getLastBetSelectionPerBetCategory(): ReadonlyMap<BetCategoryType, LastSelection>;
  /** Puts the last bet's picks of the category on the slip again. */
  abstract copyLastSelection(category: BetCategoryType): void;

  abstract createInstantGameTransaction(transaction: BetSlipInstantGameTransaction): void;
  abstract removeInstantGameTransaction(index: number): void;
  abstract updateInstantGameTransaction(multiplier: number, index: number): void;

  abstract refreshEvent(): void;
}
