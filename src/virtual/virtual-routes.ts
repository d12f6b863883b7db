import type { Routes } from '@angular/router';
import { VirtualLayoutComponent } from './layout/virtual-layout.component';
import { EventcategoryLayoutComponent } from './category/eventcategory-layout.component';
import { EventcategoryWithEventsComponent } from './category/eventcategory-with-events.component';

const markets: Routes = [
  {
    path: '',
    loadComponent: () => import('./markets/event-bet-types.component').then((page) => page.EventBetTypesComponent),
  },
  {
    path: ':eventBetTypeId/items',
    loadComponent: () =>
      import('./items/event-bet-type-items.component').then((page) => page.EventBetTypeItemsComponent),
  },
  {
    path: ':eventBetTypeId/runners',
    loadComponent: () => import('./runners/runners.component').then((page) => page.RunnersComponent),
  },
];
const event = () => import('./race/race-layout.component').then((page) => page.RaceLayoutComponent);

/** The id of a category is that of its game; those of events and markets are their own. */
const pages: Routes = [
  { path: '', loadComponent: () => import('./home/virtual-home.component').then((page) => page.VirtualHomeComponent) },
  {
    path: 'category/instant-league/:eventCategoryId',
    loadChildren: () => import('./instant-league/instant-league-routes').then((league) => league.instantLeagueRoutes),
  },
  {
    path: 'category/:eventCategoryId',
    component: EventcategoryLayoutComponent,
    children: [
      { path: '', component: EventcategoryWithEventsComponent },
      { path: 'race/:eventId', loadComponent: event, children: markets },
      { path: 'numbers-game/:eventId', loadComponent: event, children: markets },
      {
        path: 'match/:match',
        loadComponent: () =>
          import('./match/match-with-event-bet-types.component').then((page) => page.MatchWithEventBetTypesComponent),
      },
    ],
  },
];

export const virtualRoutes: Routes = [{ path: '', component: VirtualLayoutComponent, children: pages }];
