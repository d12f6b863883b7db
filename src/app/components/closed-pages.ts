import type { Route } from '@angular/router';

// What stands in place of the whole site. Hardly anybody ever sees them, so no visit brings their script.

export const maintenancePage: Pick<Route, 'loadComponent'> = {
  loadComponent: () => import('./maintenance/maintenance.component').then((page) => page.MaintenanceComponent),
};

export const geoBlockPage: Pick<Route, 'loadComponent'> = {
  loadComponent: () => import('./geo-block/geo-block.component').then((page) => page.GeoBlockComponent),
};
