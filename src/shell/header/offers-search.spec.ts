import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router, RouterOutlet, type Routes } from '@angular/router';
import { offersSearch } from './offers-search';

@Component({ imports: [RouterOutlet], template: '<router-outlet /><router-outlet name="search" />' })
class FrameComponent {}
@Component({ template: '' })
class PageComponent {}

it.each([
  ['/sports', true],
  ['/about', false],
])('%s offers the search: %s', async (address, expected) => {
  const section: Routes = [
    { path: '', component: PageComponent },
    { path: '', outlet: 'search', component: PageComponent },
  ];
  const children = ['sports', 'about'].map((path) => ({ path, loadChildren: () => section }));
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '', component: FrameComponent, children }])] });
  const router = TestBed.inject(Router);
  await router.navigateByUrl(address);
  expect(offersSearch(router.routerState.snapshot.root.firstChild!)).toBe(expected);
});
