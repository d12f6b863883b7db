import { Component, type OnDestroy } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { defer, NEVER, of, Subject } from 'rxjs';
import { Async, AsyncTrigger } from './async';
import { Cacheable, CacheKey, forgetCachedAnswers } from './cacheable';

class Catalogue {
  @CacheKey() language = 'en';
  requests = 0;
  answer: () => unknown = () => `${this.language}${++this.requests}`;

  @Cacheable() list(..._ids: unknown[]) {
    return defer(() => of(this.answer()));
  }

  @Cacheable({ ttl: 900 }) boosts() {
    return defer(() => of(this.answer()));
  }
}

describe('Cacheable', () => {
  beforeEach(forgetCachedAnswers);
  afterEach(() => vi.useRealTimers());

  const read = (catalogue: Catalogue, ...ids: unknown[]) => {
    let result: unknown;
    catalogue.list(...ids).subscribe({ next: (value) => (result = value), error: () => (result = 'failed') });
    return result;
  };

  it('asks once for each list of arguments, and again after a change of the key', () => {
    const catalogue = new Catalogue();
    expect([read(catalogue, 1), read(catalogue, 1), read(catalogue, 2)]).toEqual(['en1', 'en1', 'en2']);
    catalogue.language = 'fr';
    expect([read(catalogue, 1), read(catalogue, 2), read(catalogue, 2)]).toEqual(['fr3', 'fr4', 'fr4']);
  });

  it('does not keep a failure', () => {
    const catalogue = new Catalogue();
    catalogue.answer = () => {
      throw new Error('down');
    };
    expect(read(catalogue)).toBe('failed');
    catalogue.answer = () => 'up';
    expect(read(catalogue)).toBe('up');
  });

  it('asks again when the lifetime is over', () => {
    vi.useFakeTimers();
    const catalogue = new Catalogue();
    const boosts = () => {
      let result: unknown;
      catalogue.boosts().subscribe((value) => (result = value));
      return result;
    };
    expect([boosts(), boosts()]).toEqual(['en1', 'en1']);
    vi.advanceTimersByTime(901_000);
    expect(boosts()).toBe('en2');
  });
});

describe('Async', () => {
  it('loads on every emission of a trigger until its view is destroyed', () => {
    const loads: unknown[] = [];
    @Component({ selector: 'kq-page', template: '' })
    class PageComponent implements OnDestroy {
      @AsyncTrigger() language = new Subject<void>();
      @AsyncTrigger() other = NEVER;
      destroyed = false;
      @Async() load(id: number) {
        loads.push(id);
      }
      @Async() loadMore(id: number) {
        loads.push(id);
      }
      ngOnDestroy() {
        this.destroyed = true;
      }
    }
    const [view, other] = [TestBed.createComponent(PageComponent), TestBed.createComponent(PageComponent)];
    const page = view.componentInstance;
    page.load(7);
    page.loadMore(8);
    other.componentInstance.load(9);
    page.language.next();
    page.language.next();
    view.destroy();
    page.language.next();
    other.componentInstance.language.next();
    expect(loads).toEqual([7, 8, 7, 8, 9]);
    expect(page.destroyed).toBe(true);
  });
});
