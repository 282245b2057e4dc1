import { checkRelease } from './buildSettings';

const sound = { BASE: 'https://a.example', SOCKET: 'wss://a.example', KEY: 'httpish' };

test.each([
  [{ KEY: '' }, 'needs KEY.'],
  [{ BASE: 'http://a.example' }, 'as in BASE.'],
  [{ BASE: 'HTTP://a.example', SOCKET: 'ws://a.example' }, 'as in BASE, SOCKET.'],
])('a released build refuses %j, and says why', (fault, words) => {
  expect(() => checkRelease(sound, true)).not.toThrow();
  expect(() => checkRelease({ ...sound, ...fault }, false)).not.toThrow();
  expect(() => checkRelease({ ...sound, ...fault }, true)).toThrow(words);
});
