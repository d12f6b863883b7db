import type { Routes } from '@angular/router';

const loadKit = () => import('./kit.component').then((kit) => kit.KitComponent);

export const developmentRoutes: Routes = [
  { path: 'kit', loadComponent: loadKit },
  {
    path: 'kit/slip/:kind',
    loadComponent: () => import('./slip-lines/slip-lines.component').then((page) => page.SlipLinesComponent),
  },
  {
    path: 'kit/prices',
    loadComponent: () => import('./prices-bench/prices-bench.component').then((bench) => bench.PricesBenchComponent),
  },
  { path: 'kit/:card', loadComponent: loadKit },
];
