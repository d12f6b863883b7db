import type { EventBetType } from '../../core/wire/catalogue';
import type { InstantLeagueMatch } from '../../core/wire/instant-league';

/** The result of a match. */
export const MATCHRESULT = 30083;
/** Their names say which team they are about. */
const OF_A_TEAM: readonly number[] = [30095, 30096, 30097, 30098];

export type BetTypeOfRound = Pick<EventBetType, 'betTypeId' | 'name'>;

/** What can be bet on in every match of a round, by the markets of its first one. They are copies: its bets keep its names. */
export function marketsOf(match: InstantLeagueMatch | undefined, text: (key: string) => string): BetTypeOfRound[] {
  const { homeTeam, awayTeam } = match ?? {};
  const eventBetTypes = match?.eventBetTypes ?? [];
  const firsts = eventBetTypes.filter(
    ({ betTypeId }, place) => eventBetTypes.findIndex((market) => market.betTypeId === betTypeId) === place,
  );
  return firsts.map(({ betTypeId, name }) => ({
    betTypeId,
    name: OF_A_TEAM.includes(betTypeId)
      ? name.replace(homeTeam!.name, text('HOME_TEAM')).replace(awayTeam!.name, text('AWAY_TEAM'))
      : name,
  }));
}
