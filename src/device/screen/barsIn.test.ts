/*
 * Checks which queries ask for bars: `bars` wins over `notch`, and a missing, unreadable or
 * negative height becomes 0.
 */
import { barsIn } from './barsIn';

test.each([
  ['', null],
  ['?waits=0&os=ios', null],
  ['?bars=24,48', { top: 24, bottom: 48 }],
  ['?notch', { top: 47, bottom: 34 }],
  ['?notch&bars=59,34', { top: 59, bottom: 34 }],
  ['?bars=24', { top: 24, bottom: 0 }],
  ['?bars=much,-5', { top: 0, bottom: 0 }],
])('"%s" asks for the bars %j', (query, bars) => {
  expect(barsIn(query)).toEqual(bars);
});
