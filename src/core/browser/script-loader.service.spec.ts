import { TestBed } from '@angular/core/testing';
import { ScriptLoaderService } from './script-loader.service';

const scripts = () => [...document.querySelectorAll<HTMLScriptElement>('script[src^="/outside/"]')];

describe('ScriptLoaderService', () => {
  afterEach(() => scripts().forEach((one) => one.remove()));

  it('loads a script once for all who ask, before and after it stands', () => {
    const loader = TestBed.inject(ScriptLoaderService);
    const answers: boolean[] = [];
    const ask = () => loader.load('/outside/a.js').subscribe((loaded) => answers.push(loaded));
    ask();
    ask();
    expect(answers).toEqual([]);
    scripts()[0]!.dispatchEvent(new Event('load'));
    ask();
    expect(answers).toEqual([true, true, true]);
    expect(scripts()).toHaveLength(1);
  });

  it('tells a failure, and asks again for the next caller', () => {
    const loader = TestBed.inject(ScriptLoaderService);
    const answers: boolean[] = [];
    const ask = () => loader.load('/outside/a.js').subscribe((loaded) => answers.push(loaded));
    ask();
    scripts()[0]!.dispatchEvent(new Event('error'));
    expect(scripts()).toEqual([]);
    ask();
    scripts()[0]!.dispatchEvent(new Event('load'));
    expect(answers).toEqual([false, true]);
  });

  it('never asks an address that is not set', () => {
    const loaded = vi.fn();
    const before = document.scripts.length;
    for (const address of [undefined, '']) TestBed.inject(ScriptLoaderService).load(address).subscribe(loaded);
    expect(loaded.mock.calls).toEqual([[false], [false]]);
    expect(document.scripts).toHaveLength(before);
  });
});
