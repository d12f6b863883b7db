import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { startSession } from '../../auth/session/testing/start-session';
import { AccountService } from '../../core/account/account.service';
import { MessageService } from '../../core/popins/message.service';
import { placedBet } from '../../placed-bets/testing/records';
import { BetHistoryComponent } from './bet-history.component';

it('a press on "Cash out" opens no question about the bet that has just moved there', async () => {
  let bets = [2, 1].map((id) => placedBet({ id, canBeCashedout: true, cashoutAmount: id }));
  const { session, logIn } = startSession({ provide: AccountService, useValue: { getBetsHistory: () => of(bets) } });
  logIn();
  const view = TestBed.createComponent(BetHistoryComponent);
  const ask = vi.spyOn(TestBed.inject(MessageService), 'sendComponentMessage');
  const pressSecond = async (count: number) => {
    const buttons = () => (view.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.cashout');
    await vi.waitFor(() => expect(buttons()).toHaveLength(count));
    buttons()[1]!.click();
    return ask.mock.calls.map(([, props]) => (props as { betSystemId: number }).betSystemId);
  };
  expect(await pressSecond(2)).toEqual([1]);
  bets = [placedBet({ id: 3, canBeCashedout: true }), ...bets];
  session.addToBalance(-10);
  expect(await pressSecond(3)).toEqual([1]);
});
