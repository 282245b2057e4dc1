/*
 * Checks the search and the stored song values against the real list of past songs, so a change of
 * that list can break these tests.
 */
import pastSongs from '@/assets/pastSongs.json';
import { findSongs, songValue } from './findSongs';

const found = (text: string) =>
  findSongs(text).map((row) => (typeof row === 'string' ? row : row.artist));

// Code units decide the order of artists: small letters follow capitals, and "Ä" comes before "Å".
test.each([
  [
    'FYRTORN',
    ['2001', 'Bo Bärnsten', '1990', 'Zäta Zinkvit', 'anka & co', 'Ärlorna', 'Åsa Vindflöjel'],
  ],
  ['åsa vindf', ['1990', 'Åsa Vindflöjel']],
  ['asa vindf', []],
  ['F', []],
])('"%s" finds %p', (text, rows) => expect(found(text)).toEqual(rows));

// "19" also matches the end of 2019.
test('digits find years, newest first', () => {
  const years = findSongs('19').filter((row) => typeof row === 'string');
  expect([years.length, years[0], years[1], years.at(-1)]).toEqual([31, '2019', '1999', '1968']);
});

test('every song is known by its value, which a profile can part again', () => {
  const values = pastSongs.map(songValue);
  expect(new Set(values).size).toBe(values.length);
  expect(values.filter((value) => value.length > 74 || value.split(' - ').length !== 2)).toEqual(
    [],
  );
});
