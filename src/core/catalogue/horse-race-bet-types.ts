/** What the platform's records of pool bets do not say. */
export interface HorseRaceBetType {
  /** The runners must come in in the order given. */
  isOrdered: boolean;
  /** How many runners one selection takes; absent where the customer chooses among `selectionNumbersAvailable`. */
  selectionNumber?: number;
  selectionNumbersAvailable?: readonly number[];
  /** "#" and six digits: views append two more for the opacity. */
  color: string;
  fontColor: string;
}

function inOrder(selectionNumber: number, color: string): HorseRaceBetType {
  return { isOrdered: true, selectionNumber, color, fontColor: 'white' };
}

function anyOrder(selectionNumber: number, color: string): HorseRaceBetType {
  return { isOrdered: false, selectionNumber, color, fontColor: 'white' };
}

function ofChosenSize(selectionNumbersAvailable: number[], color: string): HorseRaceBetType {
  return { isOrdered: false, selectionNumbersAvailable, color, fontColor: 'white' };
}

/** Whether the operator holds the stakes in a pool of its own. Its bet types have the names of those of the common pool. */
export function isSeparatePool(betTypeId: number): boolean {
  return betTypeId >= 1000;
}

/** The pool bets on races by bet type id. */
export const HorseRaceBetTypes: Readonly<Record<number, HorseRaceBetType | undefined>> = {
  1: anyOrder(1, '#00abcd'),
  2: anyOrder(1, '#00abcd'),
  3: anyOrder(2, '#d26400'),
  4: anyOrder(2, '#d26400'),
  5: inOrder(2, '#d26400'),
  6: anyOrder(3, '#faa61a'),
  7: inOrder(3, '#faa61a'),
  8: inOrder(3, '#00ac63'),
  9: ofChosenSize([4, 5, 6, 7], '#E5007E'),
  10: anyOrder(2, '#60338f'),
  11: ofChosenSize([4, 5, 6], '#E5007E'),
  12: anyOrder(5, '#da2032'),
  13: inOrder(4, '#0080c6'),
  14: inOrder(5, '#da2032'),
  1001: anyOrder(1, '#459E9A'),
  1002: anyOrder(1, '#459E9A'),
  1003: anyOrder(2, '#459E4F'),
  1004: anyOrder(2, '#459E4F'),
  1005: inOrder(3, '#F1B723'),
  1006: inOrder(4, '#7091BF'),
  1007: inOrder(5, '#ff6702'),
  1008: anyOrder(5, '#e62dbe'),
  1009: ofChosenSize([4, 5, 6, 7], '#D32340'),
  1010: anyOrder(1, '#459E9A'),
  1011: anyOrder(1, '#459E9A'),
  1012: anyOrder(2, '#459E4F'),
  1013: anyOrder(2, '#459E4F'),
  1014: inOrder(3, '#F1B723'),
  1015: inOrder(4, '#7091BF'),
  1016: inOrder(4, '#7091BF'),
  1017: inOrder(5, '#ff6702'),
  1018: inOrder(5, '#ff6702'),
  1019: ofChosenSize([4, 5, 6, 7], '#D32340'),
  1020: anyOrder(2, '#994bca'),
  1021: anyOrder(1, '#459E9A'),
  1022: anyOrder(1, '#459E9A'),
  1023: inOrder(2, '#459E4F'),
  1024: anyOrder(2, '#459E4F'),
  1025: anyOrder(2, '#459E4F'),
  1026: anyOrder(3, '#6769da'),
  1027: anyOrder(3, '#6769da'),
};
