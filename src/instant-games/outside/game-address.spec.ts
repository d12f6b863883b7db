import { gameAddress } from './game-address';

const configuration = { userConnectedUrl: 'money', userDisconnectedUrl: 'demo' };

it.each([
  ['a visitor', false, 'a game with a demo', false, true, false, 'demo'],
  ['a visitor who once played for money', false, 'a game with a demo', false, true, true, 'demo'],
  ['a visitor', false, 'a live game', true, true, false, null],
  ['a visitor', false, 'a game without a demo', false, false, false, null],
  ['a customer', true, 'a game with a demo', false, true, false, 'demo'],
  ['a customer who plays for money', true, 'a game with a demo', false, true, true, 'money'],
  ['a customer', true, 'a live game', true, false, true, 'money'],
])('%s (%s) plays %s at the right address', (_who, isLoggedIn, _game, isLive, funModeAvailable, isReal, address) => {
  const game = { isLive, configuration: { ...configuration, funModeAvailable } };
  expect(gameAddress(game, { isLoggedIn, isReal })).toBe(address);
});
