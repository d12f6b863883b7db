import { TestBed } from '@angular/core/testing';
import { customerOf, startSession, tokensOf } from '../../session/testing/start-session';
import { FreeBetGainService } from '../free-bets/free-bet-gain.service';
import { AccountStatusComponent } from './account-status.component';

describe('AccountStatusComponent', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('shows the free balance of each record, also after a gain was acknowledged, and to the next customer', async () => {
    const { session, asked } = startSession();
    const gain = TestBed.inject(FreeBetGainService);
    const logIn = (id: number, freeBalance: number) => {
      session.login('demo', 'x', false);
      asked('authentication/token').flush(tokensOf('first'));
      asked('authentication/me').flush(customerOf({ id, freeBalance }));
    };
    const read = (freeBalance: number) => {
      session.getMe();
      asked('authentication/me').flush(customerOf({ freeBalance }));
    };
    let view = TestBed.createComponent(AccountStatusComponent);
    const shown = async () => {
      view.detectChanges();
      await vi.advanceTimersByTimeAsync(1500);
      view.detectChanges();
      return (view.nativeElement as Element).querySelector('.free-bets > a span')?.textContent;
    };
    logIn(7, 10);
    expect(await shown()).toBe('10');
    read(13);
    expect(await shown()).toBe('10');
    gain.updateFreeBalance();
    expect(await shown()).toBe('13');
    read(5);
    expect(await shown()).toBe('5');

    read(8);
    gain.updateFreeBalance();
    session.logout();
    asked('authentication/logout');
    view.destroy();
    view = TestBed.createComponent(AccountStatusComponent);
    logIn(8, 4);
    expect(await shown()).toBe('4');
  });
});
