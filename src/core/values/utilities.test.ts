/*
 * Checks small helpers in one table: each row holds a name, a function to run and the result it
 * must give. Because the rows hold functions and not finished values, a helper runs inside its own
 * test, and one that throws fails just its own row.
 */
import { isMinor } from '@/backend/user/isMinor';
import { juryName } from '@/ui/theme/juryName';
import { isSequential } from './collections';
import { hexToRgb, rgbaToHex } from './colours';
import { approximateTimeLeft } from '../dates';
import { genDeviceID } from '../contest/deviceId';
import { juryNumber } from '../contest/juries';
import { bigNumber, h2b, range } from './numbers';

/**
 * Birth years below are counted back from this one, so the ages they stand for stay the same
 * whenever the tests run.
 */
const year = new Date().getFullYear();
/**
 * Turns 13 this year, the oldest age that the table expects to count as a minor: the row with
 * `year - 14` expects false.
 */
const child = { birthYear: year - 13 };

// The row with 83 370 000 ms lies 50.5 minutes short of a day and expects 50, so the moment that
// passes between two readings of the clock doesn't matter.
test.each([
  ['a birth year this year', () => juryNumber(year), 1],
  ['a birth year as text', () => juryNumber(String(year - 16)), 3],
  ['the oldest group', () => juryNumber(year - 75), 7],
  ['an impossible age', () => juryNumber(year - 121), 1],
  ['a group by name', () => juryName(2), 'Turkos (10 - 15 år)'],
  ['nobody', () => isMinor(null), true],
  ['a child', () => isMinor(child), true],
  ['an approved child', () => isMinor({ ...child, guardianStatus: { state: 'approved' } }), false],
  [
    'a child as such',
    () => isMinor({ ...child, guardianStatus: { state: 'approved' } }, true),
    true,
  ],
  ['a teenager', () => isMinor({ birthYear: year - 14 }), false],
  ['thousands', () => bigNumber(1234567), '1 234 567'],
  ['less than nothing', () => bigNumber(-1), ''],
  ['an empty range', () => range(5, 3), []],
  ['a range in steps', () => range(0, 10, 5), [0, 5, 10]],
  ['bits', () => h2b(1, 3), ['1', '0', '0']],
  ['plain places', () => isSequential({ 1: 1, 2: 2, 3: 0 }), true],
  ['shared places', () => isSequential({ 1: 2 }), false],
  ['a colour there', () => rgbaToHex('rgba(10, 200, 3, 0.5)'), '#0ac803'],
  ['and back', () => hexToRgb('#0ac803'), { r: 10, g: 200, b: 3 }],
  ['the last 50 minutes of a day', () => approximateTimeLeft(Date.now() - 83_370_000), '50 min'],
  ['two days', () => approximateTimeLeft(Date.now() - 172_800_000, true), 0],
  ['no time at all', () => approximateTimeLeft('i lördags', true), NaN],
  ['a device id', () => /^[\w-]{7}$/.test(genDeviceID()), true],
])('%s', (_name, work, expected) => {
  // `toEqual` compares arrays and objects by their content, and takes NaN as equal to NaN.
  expect(work()).toEqual(expected);
});
