import type { Routes } from '@angular/router';
import { InstantLeagueLayoutComponent } from './instant-league-layout.component';
import { InstantLeagueMatchesComponent } from './instant-league-matches.component';

/** Below "/virtual/category/instant-league/" and the id of the league. */
export const instantLeagueRoutes: Routes = [
  {
    path: '',
    component: InstantLeagueLayoutComponent,
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'matches' },
      { path: 'matches', component: InstantLeagueMatchesComponent },
      {
        path: 'results',
        loadComponent: () =>
          import('./instant-league-results.component').then((tab) => tab.InstantLeagueResultsComponent),
      },
      {
        path: 'ranking',
        loadComponent: () =>
          import('./instant-league-ranking.component').then((tab) => tab.InstantLeagueRankingComponent),
      },
    ],
  },
];
