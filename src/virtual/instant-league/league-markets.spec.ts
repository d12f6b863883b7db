import type { InstantLeagueMatch } from '../../core/wire/instant-league';
import { marketsOf } from './league-markets';

it('names the teams of all matches, and leaves the names of the first match to its bets', () => {
  const market = (betTypeId: number, name: string) => ({ betTypeId, name, eventBetTypeItems: [] });
  const match = {
    homeTeam: { name: 'Alderwick' },
    awayTeam: { name: 'Millhaven' },
    eventBetTypes: [market(30083, 'Match result'), market(30095, 'Alderwick scores'), market(30095, 'Again')],
  } as unknown as InstantLeagueMatch;
  const names = marketsOf(match, (key) => (key === 'HOME_TEAM' ? 'Home team' : 'Away team')).map(({ name }) => name);
  expect(names).toEqual(['Match result', 'Home team scores']);
  expect(match.eventBetTypes![1]!.name).toBe('Alderwick scores');
});
