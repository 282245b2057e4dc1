/*
 * Tests how `judge` applies the two kinds of limit and how `read` picks its value, with made-up
 * numbers in place of a browser.
 */
import { judge, read, type Figure } from './figure';

const measure = async () => 0;
const twice = { measure, mostTimes: 2 };

it.each<[string, Partial<Figure>, number, number | undefined, boolean]>([
  ['at its limit', { most: 3 }, 3, undefined, false],
  ['above a limit of nothing', { most: 0 }, 1, undefined, true],
  ['at its ratio', { beside: twice }, 800, 400, false],
  ['above its ratio', { beside: twice }, 801, 400, true],
  ['within its ratio, but above its limit', { beside: twice, most: 500 }, 600, 400, true],
  ['within its limit, but above its ratio', { beside: twice, most: 900 }, 850, 400, true],
  ['as still as the blank app', { beside: twice }, 0, 0, false],
  ['without a limit', { beside: { measure } }, 9000, 1, false],
  ['that is no number', {}, NaN, undefined, true],
])('judges a figure %s', (name, limits, value, beside, isMiss) => {
  expect(judge({ name, measure, ...limits }, { value, beside }).isMiss).toBe(isMiss);
});

test('a time is the median of five, taken in turns with the blank app', async () => {
  const taken = [900, 40, 1000, 50, 5000, 9, 80, 300, 950, 45];
  const figure = { name: 'Start', unit: 'ms', measure, beside: twice };
  // The figure gets the 1st, 3rd, 5th, 7th and 9th number: sorted 80, 900, 950, 1000, 5000, so
  // 950. The blank app gets 9, 40, 45, 50, 300, so 45. Sorted as text, the figure's median would
  // be 80.
  expect(await read(figure, async () => taken.shift()!)).toEqual({ value: 950, beside: 45 });
  expect(taken).toEqual([]);
});
