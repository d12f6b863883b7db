import type { BalanceChanged, EventChanged, OddsChanged } from '../wire/push';

type Fields = Record<string, unknown>;

/** The payload of a hub's message; null when it is not what it should be. */
function reader<T>(isValid: (payload: Fields) => boolean): (text: string) => T | null {
  return (text) => {
    try {
      const payload = JSON.parse(text) as Fields | null;
      return payload && isValid(payload) ? (payload as T) : null;
    } catch {
      return null;
    }
  };
}

export const readEventChanged = reader<EventChanged>(
  ({ eventId, changes }) => typeof eventId === 'number' && typeof changes === 'object' && changes !== null,
);

export const readOddsChanged = reader<OddsChanged>(({ eventBetTypeId }) => typeof eventBetTypeId === 'number');

export const readBalanceChanged = reader<BalanceChanged>(({ balance }) => typeof balance === 'number');
