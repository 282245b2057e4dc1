/*
 * Runs `createGo` against arrays that record what it opens and what it asks a guardian for, with
 * fake timers in place of real waiting. The variables are shared by all tests and set afresh
 * before each one.
 */
import { createGo } from './createGo';

let opened: string[];
let asked: string[];
let closed: string[];
let isMenuOpen: boolean;

/**
 * Keeps the contract of `go`: it closes the menu and tells whether it was open. A second call
 * therefore returns false, and the next choice waits 0 ms instead of 200.
 */
const closeMenu = () => {
  const wasOpen = isMenuOpen;
  isMenuOpen = false;
  return wasOpen;
};

beforeEach(() => {
  jest.useFakeTimers();
  opened = [];
  asked = [];
  closed = [];
  isMenuOpen = false;
});
afterEach(() => jest.useRealTimers());

/**
 * `isClosed` reads `closed` at each call, so a test may still replace the array after this has
 * run.
 */
const makeGo = () => {
  const way = createGo({
    navigate: (path) => opened.push(path),
    isClosed: (path) => closed.includes(path),
    askGuardian: (path) => asked.push(path),
  });
  return { ...way, go: (path: string) => way.go(path, closeMenu) };
};

test('of two presses the later one counts, and it waits for no menu that has sunk already', () => {
  const { go } = makeGo();
  isMenuOpen = true;
  go('/rezeduzi');
  jest.advanceTimersByTime(100);
  go('/feed/init');
  jest.advanceTimersByTime(1);
  // The second press came at 100 ms, found the menu closed already and replaced the first one's
  // timer.
  expect(opened).toEqual(['/feed/init']);
  jest.advanceTimersByTime(490);
  // About 490 ms after the screen opened, this still falls within the block of 500 ms. It is
  // dropped, not postponed: 200 ms later nothing has opened.
  go('/vote');
  jest.advanceTimersByTime(200);
  expect(opened).toEqual(['/feed/init']);
  go('/vote');
  jest.advanceTimersByTime(0);
  expect(opened).toEqual(['/feed/init', '/vote']);
});

test('a menu sinks before the screen changes, unless the bar goes away', () => {
  const { go, cancel } = makeGo();
  isMenuOpen = true;
  go('/quiz');
  jest.advanceTimersByTime(199);
  expect(opened).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(opened).toEqual(['/quiz']);
  // Lets the block run out. Otherwise `/vote` would be ignored anyway, and the test would prove
  // nothing about `cancel`.
  jest.advanceTimersByTime(500);
  go('/vote');
  cancel();
  jest.runAllTimers();
  expect(opened).toEqual(['/quiz']);
});

test('a closed path asks for a guardian, who may open it', () => {
  const { go } = makeGo();
  closed = ['/quiz'];
  go('/quiz');
  go('/vote/start');
  jest.advanceTimersByTime(0);
  expect([opened, asked]).toEqual([['/vote/start'], ['/quiz']]);
});
