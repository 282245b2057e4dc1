/*
 * Tests how files become stored state: the line-up and the results each pass through their success
 * action into their reducer. `load` and `read` accept an earlier state, so a test can put a second
 * file on top of a first. The shapes of the files are tested too, for what they refuse as a whole
 * and what they merely drop.
 */
import * as v from '@/core/shapes';
import { unchecked } from '@/core/values/unchecked';
import { combinedFile, resultsAnswer, versionIn } from './compactFiles';
import { getLineupSuccess, lineupReducer, type LineupState } from './lineupSlice';
import { getResultsSuccess, resultsReducer } from './resultsSlice';
import { lineupFile } from './testSeason';

const start = { type: 'start' };
const load = (file: object, before?: LineupState) =>
  lineupReducer(before, getLineupSuccess(unchecked(file)));

describe('the line-up', () => {
  it.each([
    [{ startOrder: true, includeCountry: true }, 1, 1],
    [{ startOrder: 1, includeCountry: 1 }, 0, 1],
    [{ startOrder: 1, includeCountry: '1' }, 0, 0],
    [{ startOrder: 'true' }, 0, 0],
    [null, 0, 0],
  ])('reads the settings %j strictly', (settings, startOrder, includeCountry) => {
    const season = { ...lineupFile().season, settings };
    expect(load(lineupFile(unchecked({ season }))).seasonInfo.settings).toEqual({
      startOrder,
      includeCountry,
    });
  });

  it('joins records, names pictures and fills what a file leaves out', () => {
    // An undefined logo must become false, while the empty cover must stay empty.
    const season = { ...lineupFile().season!, logo: undefined, cover: '' };
    // The host has the same id as artist 12, so the host's square 7 must win over the artist's 1.
    const host = { id: 12, n: 'Mimmi', t: '', i: '', vl: '', vi: '', ve: '', is: 7, ir: 8 };
    const lineup = load(lineupFile({ year: 0, season, profiles: [host] }));
    expect(lineup).toMatchObject({ year: 2023, seasonInfo: { cover: '', logo: false } });
    expect(lineup.images).toMatchObject({
      11: { square: '11_square-3', rect: '11_rect-1', live: '11_live-1', card: '11_card-1' },
      12: { square: '12_square-7', rect: '12_rect-8' },
      9999: { card: 'assets/img/artists/9999_square.jpg' },
    });
    // Entries keep the file's order: index 1 is entry 101, which has only `pr1`, and index 4 is
    // 202, whose contestant is missing.
    expect(lineup.entries[1]).toMatchObject({ phone_round1: '55' });
    expect(lineup.entries[1]).not.toHaveProperty('phone_round2');
    expect(lineup.entries[4]).not.toHaveProperty('contestant');
  });

  it('keeps nothing of another season', () => {
    const five = load(lineupFile());
    const six = load(lineupFile({ seasonId: 6, version: 3, contestants: [], entries: [] }), five);
    expect(six).toMatchObject({ version: { 6: 3 }, contestants: [], entries: [] });
    // Only the placeholder is left.
    expect(Object.keys(six.images)).toEqual(['9999']);
  });

  it.each([
    [{ 5: 10 }, 10],
    [{ 6: 10 }, undefined],
    // Older releases of the app have stored versions like these two.
    [{ 5: 10, 6: 3 }, undefined],
    [0, undefined],
  ])('with the version %j has version %s of season 5', (version, expected) => {
    // A version counts only if its record names season 5 and no other season.
    expect(versionIn(unchecked({ version }), 5)).toBe(expected);
  });

  it.each([
    { competitions: undefined },
    { contestants: undefined },
    { entries: undefined },
    { competitions: { id: 1 } },
  ])('refuses a file with %j as a whole', (damage) => {
    // The undamaged file must pass first; otherwise the refusal below would prove nothing about
    // the damage.
    expect(v.is(combinedFile, { lineup: lineupFile() })).toBe(true);
    expect(v.is(combinedFile, { lineup: { ...lineupFile(), ...damage } })).toBe(false);
  });
});

describe('the results', () => {
  const rows = [{ eid: 103, cid: 1, dn: 0, fp: 1, nr: 2 }];
  // `txt` arrives as JSON text, but the reducer reads `txt.body`, so the shape has to parse it
  // first.
  const teasers = [
    { t: 's', l: 'app://start-field', txt: '{"body":"Klart"}' },
    { t: 'x', l: 'app://vote', txt: 'Nej' },
  ];
  // If `tryRead` gives nothing, the reducer gets the file as it is.
  const read = (file: object, before = resultsReducer(undefined, start)) =>
    resultsReducer(before, getResultsSuccess(v.tryRead(resultsAnswer, file) || unchecked(file)));
  const known = read({ seasonId: 5, version: 2, results: rows, teasers });

  it('keep the rows, and of the messages those for everybody', () => {
    expect(known).toEqual({
      results: [
        {
          entry_id: 103,
          competition_id: 1,
          duel_number: 0,
          final_position: 1,
          number_rounds: 2,
        },
      ],
      teasers: [{ link: 'app://start-field', body: 'Klart' }],
      version: { 5: 2 },
    });
  });

  it('forget the version after a file without rows, so that it is read again', () => {
    // The rows and messages of version 2 stay; only the version goes.
    expect(read({ seasonId: 5, version: 3, teasers }, known)).toEqual({ ...known, version: {} });
    expect(read({ results: false, oldRV: { 5: 2 } }, known)).toEqual(known);
    // An empty list is still a result: it replaces the old rows, and its version is stored.
    const empty = read({ seasonId: 6, version: 1, results: [] }, known);
    expect(empty).toEqual({ results: [], teasers: [], version: { 6: 1 } });
  });

  it('lose a message that nobody can read, and nothing else', () => {
    // 'Hej' is not JSON, so this message is dropped alone.
    const mixed = [{ t: 's', l: '', txt: 'Hej' }, ...teasers];
    expect(read({ seasonId: 5, version: 2, results: rows, teasers: mixed })).toEqual(known);
  });
});
