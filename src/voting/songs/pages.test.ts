/*
 * Applies `opened`, `settled` and `closed` to small states and compares what `mounted` then draws,
 * as short texts for headers and hearts. The transitions return states and don't change the one
 * they get, so all cases can start from the same `list`.
 */
import { closed, mounted, opened, settled, type Pages } from './pages';

const order = [1, 2, 3, 4, 5, 6];
const list: Pages = { isOpen: false, order, current: 1, slot: 0, leaving: [], hasSlidIn: false };
const at = (song: number) => opened(list, order, song);

/** "5@1" is song 5, one screen to the right of the page that was opened first. */
const drawn = (pages: Pages) =>
  Object.values(mounted(pages)).map((row) =>
    row.map(({ entryId, slot }) => `${entryId}@${slot}`).join(' '),
  );

// In the jump to 5 and then to 4, song 5 lands at slot 1 and 1 leaves at 0. Song 4 comes before 5,
// so it moves back to slot 0 and pushes out 1, which was still sliding there. That leaves 4@0 and
// 5@1 with hearts.
test.each([
  ['the list', list, '1@0 2@1', ''],
  ['from the list to a song', at(3), '2@-1 3@0 4@1', '3@0'],
  ['from the list to no song in particular', opened(list, order), '1@0 2@1', '1@0'],
  ['to the next', opened(at(3), order, 4), '3@0 4@1 5@2', '3@0 4@1'],
  [
    'on again before that page is there',
    opened(opened(at(3), order, 4), order, 5),
    '3@0 4@1 5@2 6@3',
    '3@0 4@1 5@2',
  ],
  ['back again', opened(opened(at(3), order, 4), order, 3), '2@-1 3@0 4@1', '3@0 4@1'],
  [
    'from a jump to the song before, which comes in at once',
    opened(opened(at(1), order, 5), order, 4),
    '3@-1 4@0 5@1',
    '4@0 5@1',
  ],
  ['a jump ahead has no cells between', opened(at(1), order, 5), '1@0 5@1 6@2', '1@0 5@1'],
  ['a jump back', opened(at(6), order, 1), '1@-1 6@0', '1@-1 6@0'],
  ['after a jump', settled(opened(at(1), order, 5)), '4@0 5@1 6@2', '5@1'],
  ['to the song that shows', opened(at(3), order, 3), '2@-1 3@0 4@1', '3@0'],
  ['to a song of another competition', opened(at(3), order, 99), '2@-1 3@0 4@1', '3@0'],
  ['a new order waits', opened(at(3), [6, 5, 4, 3, 2, 1], 4), '3@0 4@1 5@2', '3@0 4@1'],
  ['back to the list in a move', closed(opened(at(1), order, 5)), '4@0 5@1 6@2', ''],
])('%s', (_name, pages, headers, hearts) => {
  expect(drawn(pages)).toEqual([headers, hearts]);
});

test('a competition without songs stays with its list', () => {
  // `order[0]` is undefined here and not in the order, so `opened` returns the state it was given.
  expect(opened({ ...list, order: [] }, []).isOpen).toBe(false);
});
