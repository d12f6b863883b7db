import type { Route } from '@angular/router';

// What stands in place of the whole site. Hardly anybody ever sees them, so no visit brings their script. Their titles are
// fixed, as their texts are: they may stand before anything is loaded.

type ClosedPage = Required<Pick<Route, 'title' | 'loadComponent'>>;

export const maintenancePage: ClosedPage = {
  title: 'Our website is under maintenance',
  loadComponent: () => import('./maintenance/maintenance.component').then((page) => page.MaintenanceComponent),
};

export const geoBlockPage: ClosedPage = {
  title: 'Not available in your country',
  loadComponent: () => import('./geo-block/geo-block.component').then((page) => page.GeoBlockComponent),
};
