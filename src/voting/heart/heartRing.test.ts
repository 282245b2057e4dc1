/*
 * Runs the ring's logic on fake timers, without drawing anything. The holder passed to
 * `createHeartRing` writes tick counts to `shown` and all other calls to `told`, in order, and the
 * tests move the clock to just before and just after each deadline.
 */
import { changeLife } from '@/app/testing/phone/life';
import { createHeartRing, pulseAt } from './heartRing';

let shown: number[];
let told: string[];
let ring: ReturnType<typeof createHeartRing>;
const ticks = () => shown.at(-1) ?? 0;
const wait = (milliseconds: number) => jest.advanceTimersByTime(milliseconds);
const times = (count: number, act: () => void) => Array.from({ length: count }).forEach(act);
const votes = () => told.filter((event) => event === 'vote').length;

beforeEach(() => {
  jest.useFakeTimers();
  shown = [];
  told = [];
  // Returns a function, so "vote" is noted when the ring calls what `close` returned, not when it
  // closes.
  const tell = (event: string) => () => void told.push(event);
  ring = createHeartRing({
    show: (count) => shown.push(count),
    move: (how) => told.push(how),
    knock: (impact) => told.push(impact),
    close() {
      told.push('close');
      return tell('vote');
    },
    open: tell('open'),
  });
});
afterEach(() => jest.useRealTimers());

test('fourteen taps are one vote half a second later, and another half opens the heart again', () => {
  // The fourteenth tap closes the ring, so the fifteenth adds nothing.
  times(15, ring.tap);
  expect(ticks()).toBe(14);
  wait(499);
  expect(votes()).toBe(0);
  wait(1);
  expect(votes()).toBe(1);
  ring.tap();
  wait(499);
  expect(ticks()).toBe(14);
  wait(1);
  expect(ticks()).toBe(0);
  ring.tap();
  expect(ticks()).toBe(1);
  wait(5000);
  expect(votes()).toBe(1);
});

test('a hold ticks at once and four times a second; holding on gives nothing more', () => {
  ring.touch();
  wait(499);
  expect(shown).toEqual([]);
  wait(1);
  expect(ticks()).toBe(1);
  // The first tick comes at 500 ms and the fourteenth 13 × 250 ms later, at 3750. This stops at
  // 3749.
  wait(3249);
  expect(ticks()).toBe(13);
  wait(1);
  expect(told.slice(-3)).toEqual(['impact', 'back', 'close']);
  wait(500);
  expect(votes()).toBe(1);
  wait(500);
  expect(ticks()).toBe(0);
  const before = told.length;
  wait(10_000);
  ring.lift();
  // Some browsers and phones also report a tap when a hold ends. That tap mustn't count.
  ring.tap();
  wait(0);
  expect(told).toHaveLength(before);
  ring.tap();
  ring.touch();
  wait(499);
  ring.lift();
  wait(1);
  expect(ticks()).toBe(1);
});

test('a pause drains the ring, and a tap stops that', () => {
  times(3, ring.tap);
  // The ring rests for 1000 ms and then loses a tick every 250 ms, so the first goes at 1250.
  wait(1249);
  expect(ticks()).toBe(3);
  wait(1);
  expect(ticks()).toBe(2);
  ring.tap();
  expect(ticks()).toBe(3);
  wait(1749);
  expect(ticks()).toBe(1);
  wait(1);
  expect(ticks()).toBe(0);
  const before = told.length;
  wait(5000);
  // One more drain finds the ring empty, knocks and stops its own interval.
  expect(told.slice(before)).toEqual(['impactLight']);
});

test('whoever leaves loses a ring that is not full, but not a vote', () => {
  times(13, ring.tap);
  ring.remove();
  wait(5000);
  expect(ticks()).toBe(13);
  // This is the fourteenth tick. The vote is already pending when `remove` runs, which cancels
  // only the reopening.
  ring.tap();
  ring.remove();
  wait(5000);
  expect(votes()).toBe(1);
  expect(told).not.toContain('open');
});

test('a full ring counts at once, and once, when the phone is locked', () => {
  times(14, ring.tap);
  changeLife('inactive');
  changeLife('background');
  expect(votes()).toBe(1);
  changeLife('active');
  wait(5000);
  expect(votes()).toBe(1);
  ring.tap();
  expect(ticks()).toBe(1);
});

test.each([
  [0, 1000],
  [7, 500],
  [13, 71.4],
])('with %i ticks half a throb lasts %d ms', (count, pulse) => {
  expect(pulseAt(count)).toBeCloseTo(pulse, 1);
});
