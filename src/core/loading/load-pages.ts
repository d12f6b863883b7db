import { computed, effect, type Signal, untracked } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import { loadData, type Loaded, type LoadOptions } from './load-data';

/** A list that grows page by page. */
export interface LoadedPages<T> extends Loaded<readonly T[]> {
  readonly hasMore: Signal<boolean>;
  /** Loads the next page below what is listed. A page that failed is asked for again. */
  more(): void;
}

interface Pages<T> {
  list: readonly T[];
  hasMore: boolean;
  /** How many pages are listed, and how many the customer wants to see. */
  listed: number;
  wanted: number;
}

/** Like `loadData`, for lists that come in pages, counted from 0. A reload brings as many pages as were shown. */
export function loadPages<T extends { id: unknown }, R = null>({
  load,
  pageSize,
  ...options
}: Omit<LoadOptions<T, R>, 'load'> & {
  /** Entries on a page. With it, a reload asks once for all that was shown. */
  pageSize?: number;
  load: (request: R, page: number, length?: number) => Observable<{ result: readonly T[]; hasMore: boolean }>;
}): LoadedPages<T> {
  const pages = loadData<Pages<T>, R>({
    ...options,
    load: (request, known) => {
      const { list, listed, wanted } = known?.value ?? NONE;
      const from = known?.isCurrent && listed < wanted ? listed : 0;
      const next =
        pageSize && !from
          ? [load(request, 0, pageSize * wanted)]
          : Array.from({ length: wanted - from }, (_, index) => load(request, from + index, pageSize));
      return forkJoin(next).pipe(
        map((answers) => ({
          list: once([...(from ? list : []), ...answers.flatMap(({ result }) => result)] as T[]),
          hasMore: answers.at(-1)!.hasMore,
          listed: wanted,
          wanted,
        })),
      );
    },
  });

  const more = (): void => {
    pages.change((now) => ({ ...now, wanted: now.listed + 1 }));
    pages.retry();
  };
  /** The server's page can be tapped before its answers are unpacked. */
  let isEarly = false;
  effect(() => {
    if (!pages.value() || !isEarly) return;
    isEarly = false;
    untracked(more);
  });

  return {
    ...pages,
    value: computed(() => pages.value()?.list),
    isLoading: computed(() => {
      const { listed, wanted } = pages.value() ?? NONE;
      return pages.isLoading() || (!!listed && listed < wanted && !pages.error());
    }),
    hasMore: computed(() => !!pages.value()?.hasMore),
    more: () => {
      if (untracked(pages.value)) more();
      else isEarly = true;
    },
    change: (change) =>
      pages.change((now) => {
        const list = change(now.list);
        return list === now.list ? now : { ...now, list };
      }),
  };
}

const NONE = { list: [], listed: 0, wanted: 1 };

/** Between two pages the platform's list may have moved on, so that one entry stands on both. */
function once<T extends { id: unknown }>(list: readonly T[]): T[] {
  return [...new Map(list.map((one) => [one.id, one])).values()];
}
