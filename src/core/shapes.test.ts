/*
 * Checks how the shapes treat data from outside: the first table pairs input with what `read` must
 * return, the second lists input that must make it throw, and the last test keeps values out of
 * the message.
 */
import * as v from './shapes';

/**
 * A bad `id` makes the whole song unreadable, while a bad `title` is only dropped.
 */
const song = v.object({ id: v.numeric, title: v.maybe(v.string()) });

// The four times are one moment: 1772305200 seconds, times 1000. The form without a zone is read
// as +0100 here, so its 20:00 equals 19:00 UTC.
test.each<[string, v.Shape, unknown, unknown]>([
  ['unknown members pass', song, { id: '3', more: 1 }, { id: 3, more: 1 }],
  ['what a screen can do without is dropped', song, { id: 3, title: [] }, { id: 3 }],
  ['a list loses its unreadable items', v.listOf(song), [{ id: 1 }, null, { id: '' }], [{ id: 1 }]],
  ['so does a table', v.tableOf(v.numeric), { a: 1, b: null, c: 'x' }, { a: 1 }],
  ['an empty list is an empty table', v.tableOf(song), [], {}],
  ['JSON may come in a text', v.json(v.array(v.text)), '[1,"2"]', ['1', '2']],
  [
    'a step that is piped on still runs',
    v.object({ id: v.pipe(v.numeric, v.transform(String)) }),
    { id: 3 },
    { id: '3' },
  ],
  [
    'a default still comes',
    v.object({ id: v.optional(v.numeric, 1), title: v.fallback(v.text, '') }),
    {},
    { id: 1, title: '' },
  ],
  [
    'a time has several forms',
    v.listOf(v.instant),
    ['1772305200', '2026-02-28 20:00:00', '2026-02-28T20:00+0100', '2026-02-28T19:00:00z'],
    Array(4).fill(1_772_305_200_000),
  ],
  ['null is missing', v.orMissing(song), null, undefined],
])('%s', (_rule, shape, given, expected) => {
  expect(v.read(shape, given)).toEqual(expected);
});

test.each<[v.Shape, unknown]>([
  [v.object({ title: v.maybe(v.string()) }), []],
  [song, {}],
  [v.listOf(song), {}],
  [v.tableOf(song), [{ id: 1 }]],
  [v.orMissing(song), 3],
])('case %# is unreadable', (shape, given) => {
  expect(() => v.read(shape, given)).toThrow(v.Unreadable);
});

test('a failure names the place and not the value', () => {
  expect(() => v.read(v.object({ song }), { song: { id: 'secret' } })).toThrow(
    'What has arrived can\'t be read at "song.id".',
  );
});
