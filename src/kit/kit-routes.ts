import type { Routes } from '@angular/router';

export const developmentRoutes: Routes = [
  { path: 'kit', loadComponent: () => import('./kit.component').then((kit) => kit.KitComponent) },
  {
    path: 'kit/catalogue',
    loadComponent: () =>
      import('./catalogue-probe/catalogue-probe.component').then((probe) => probe.CatalogueProbeComponent),
  },
  {
    path: 'kit/slip/:kind',
    loadComponent: () => import('./slip-lines/slip-lines.component').then((page) => page.SlipLinesComponent),
  },
  {
    path: 'kit/prices',
    loadComponent: () => import('./prices-bench/prices-bench.component').then((bench) => bench.PricesBenchComponent),
  },
];
