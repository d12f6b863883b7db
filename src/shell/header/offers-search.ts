import type { ActivatedRouteSnapshot } from '@angular/router';

type Route = Pick<ActivatedRouteSnapshot, 'routeConfig' | 'outlet'> & { children: Route[] };

/** Whether the page within the frame is one of the sports section, which brings the search with its own routes. */
export function offersSearch(frame: Route): boolean {
  const section = frame.children[0];
  return section?.routeConfig?.path === 'sports' && section.children.some(({ outlet }) => outlet === 'search');
}
