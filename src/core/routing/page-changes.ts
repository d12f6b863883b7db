import { NavigationEnd, NavigationStart, type Router } from '@angular/router';
import { defer, filter, type Observable } from 'rxjs';

// A page also writes its filters and its tab into the address. That leaves the customer on the page: what is open stays
// open, nothing scrolls, and it is no new visit. Whoever waits for "another page" waits for another path.

/** Emits when the way to another page begins. */
export function pageStarts(router: Router): Observable<NavigationStart> {
  return router.events.pipe(
    filter((event) => event instanceof NavigationStart),
    filter(({ url }) => !router.navigated || pathOf(url) !== pathOf(router.url)),
  );
}

/** Emits when another page stands. */
export function pageChanges(router: Router): Observable<NavigationEnd> {
  return defer(() => {
    let present = router.navigated ? pathOf(router.url) : null;
    return router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      filter(({ urlAfterRedirects }) => {
        const before = present;
        present = pathOf(urlAfterRedirects);
        return present !== before;
      }),
    );
  });
}

function pathOf(address: string): string {
  return address.split(/[?#]/, 1)[0]!;
}
