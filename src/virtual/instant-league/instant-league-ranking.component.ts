import { Component, inject } from '@angular/core';
import { loadData } from '../../core/loading/load-data';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { KqVirtualTeamImageLinkPipe } from '../../core/translations/transforms/link.pipes';
import { MatchState } from '../../core/wire/instant-league';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';
import { InstantLeagueService } from './instant-league.service';
import { leagueOfPage } from './league-of-page';

/** The table of a league, with the latest matches of each team. */
@Component({
  selector: 'kq-instant-league-ranking',
  imports: [I18nPipe, KqVirtualTeamImageLinkPipe, LoadStateComponent],
  templateUrl: './instant-league-ranking.component.html',
  styleUrl: './instant-league-ranking.component.css',
})
export class InstantLeagueRankingComponent {
  private readonly leagues = inject(InstantLeagueService);
  protected readonly ranking = loadData({
    id: 'league-ranking',
    request: leagueOfPage(),
    load: (leagueId) => this.leagues.getLeagueRanking(leagueId),
  });
  protected readonly icons: Readonly<Record<MatchState, string>> = {
    [MatchState.Won]: 'kq-check',
    [MatchState.Draw]: 'kq-minus',
    [MatchState.Lost]: 'kq-cross',
  };
}
