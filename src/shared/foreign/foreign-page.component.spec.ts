import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { startCore } from '../../core/testing/start-core';
import { ForeignPageComponent } from './foreign-page.component';

describe('ForeignPageComponent', () => {
  let fixture: ComponentFixture<ForeignPageComponent>;
  const frame = () => (fixture.nativeElement as Element).querySelector('iframe');
  const show = async (address: string | null): Promise<void> => {
    fixture.componentRef.setInput('address', address);
    await fixture.whenStable();
  };

  beforeEach(() => {
    startCore();
    fixture = TestBed.createComponent(ForeignPageComponent);
    fixture.componentRef.setInput('label', 'Race 4');
  });

  it.each([
    ['https://games.example/play?id=4', 'https://games.example/play?id=4', false],
    ['/outside/race', `${document.baseURI}outside/race`, false],
    ['javascript:parent.harm()', undefined, true],
    [' java\nscript:parent.harm()', undefined, true],
    ['data:text/html,<script>parent.harm()</script>', undefined, true],
    ['blob:https://games.example/1', undefined, true],
    ['https://', undefined, true],
    [null, undefined, false],
  ])('of %j loads %j', async (address, loaded, saysSo) => {
    await show(address);
    expect([frame()?.src, (fixture.nativeElement as Element).querySelector('kq-error') !== null]).toEqual([
      loaded,
      saysSo,
    ]);
  });

  it('takes a new frame for another address, so that "back" leaves the page', async () => {
    await show('https://games.example/1');
    const first = frame();
    await show('https://games.example/2');
    expect(frame()).not.toBe(first);
    expect([frame()?.title, first?.isConnected]).toEqual(['Race 4', false]);
  });
});
