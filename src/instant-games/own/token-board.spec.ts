import { TokenBoard } from './token-board';

it('holds tokens up to the most, takes back the last and lays those of the last round again', () => {
  let most = 95;
  const board = new TokenBoard(() => most);
  for (const value of [50, 20, 20, 5, 5]) board.lay(value === 50 ? 2 : 14, value);
  expect([board.stake(), board.selection()]).toEqual([95, { 2: 50, 14: 45 }]);
  board.takeBack();
  board.keep();
  board.clear();
  expect([board.stake(), board.selection()]).toEqual([0, {}]);
  most = 30;
  board.replay();
  expect(board.selection()).toEqual({ 14: 20 });
});
