import type { HttpTestingController } from '@angular/common/http/testing';
import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { startCore } from '../../../core/testing/start-core';
import { READY_SANITIZER } from '../../foreign/ready-sanitizer';
import { Sanitizer } from '../../foreign/sanitizer';
import { InlineSvgComponent } from './inline-svg.component';

@Component({
  imports: [InlineSvgComponent],
  template: `
    @for (address of addresses(); track $index) {
      <kq-inline-svg [src]="address" />
    }
  `,
})
class IconsComponent {
  readonly addresses = signal<string[]>([]);
}

describe('InlineSvgComponent', () => {
  let http: HttpTestingController;
  let fixture: ComponentFixture<IconsComponent>;

  const show = async (...addresses: string[]): Promise<void> => {
    fixture.componentInstance.addresses.set(addresses);
    await fixture.whenStable();
  };
  const drawings = async (): Promise<string[]> => {
    await fixture.whenStable();
    return [...(fixture.nativeElement as HTMLElement).querySelectorAll('kq-inline-svg')].map((icon) => icon.innerHTML);
  };

  beforeEach(() => {
    http = startCore({
      providers: [{ provide: READY_SANITIZER, useFactory: () => new Sanitizer(window) }],
    });
    fixture = TestBed.createComponent(IconsComponent);
  });

  it('fetches an address once for all, and puts only what is harmless into the page', async () => {
    await show('/ball.svg', '/ball.svg');
    http
      .expectOne('/ball.svg')
      .flush('<?xml version="1.0"?><svg onload="steal()"><script>steal()</script><path d="M0 0"></path></svg>');
    expect(await drawings()).toEqual(Array(2).fill('<svg><path d="M0 0"></path></svg>'));
  });

  it('keeps its drawing when the next one cannot be fetched, and asks again at the next use', async () => {
    await show('/ball.svg');
    http.expectOne('/ball.svg').flush('<svg></svg>');
    await show('/gone.svg');
    http.expectOne('/gone.svg').flush('', { status: 500, statusText: 'Down' });
    expect(await drawings()).toEqual(['<svg></svg>']);
    await show('/gone.svg', '/gone.svg');
    http.expectOne('/gone.svg').flush('<svg id="back"></svg>');
    expect((await drawings())[1]).toBe('<svg id="back"></svg>');
  });
});
