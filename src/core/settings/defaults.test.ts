/*
 * Pins what `DEFAULTS` promises: the size and codes of the error table, which prompts stay open,
 * and the birth years of the viewer groups.
 */
import { DEFAULTS } from './defaults';
import type { ErrorEntry } from './errorTable';

const year = new Date().getFullYear();

test('the error table is complete and speaks in codes that the support knows', () => {
  expect(Object.keys(DEFAULTS.error)).toHaveLength(62);
  expect(DEFAULTS.error.UDID_MISMATCH).toMatchObject({ code: 'AIU', timed: 10, slogout: true });
  expect(DEFAULTS.error.PHONE_TOO_MANY_REQUESTS.text).toMatch(/ kontakta oss på \S+@\S+\.$/);
});

test('only the lack of an update or of a connection keeps a message open', () => {
  // A missing `cclose` counts as true, and a missing `timed` isn't false, so a stuck entry must
  // set both.
  const isStuck = ([, { cclose = true, timed }]: [string, ErrorEntry]) =>
    !cclose && timed === false;
  const stuck = Object.entries<ErrorEntry>(DEFAULTS.error).filter(isStuck);
  expect(stuck.map(([name]) => name)).toEqual(['OLDV_IOS', 'OLDV_ANDROID', 'OFFLINE']);
});

test('every birth year from 3 to 120 years ago belongs to exactly one viewer group', () => {
  const [nobody, ...groups] = DEFAULTS.juries;
  expect(nobody).toEqual({});
  // Compares ages instead of years, so the list holds in any year. Each group starts one year
  // after the last ends, as 10 after 9.
  expect(groups.map(({ years: [newest, oldest] }) => [year - newest, year - oldest])).toEqual([
    [3, 9],
    [10, 15],
    [16, 29],
    [30, 44],
    [45, 59],
    [60, 74],
    [75, 120],
  ]);
  expect(groups[1]).toMatchObject({ jury: 2, span: '10 - 15' });
  expect(groups[6]).toMatchObject({ jury: 7, span: '75 + ' });
  expect(DEFAULTS.juryEdgeYears).toEqual([year - 3, year - 120]);
});
