/*
 * Checks the chat's pure rules by comparing short, readable summaries of their results. Messages
 * go through `buildMessageList` and `createRows`, which decide what shares an entry and which rows
 * keep their identity; the other tests cover day texts, outgoing text, reactions and the places
 * around a bubble. The clock stands still at one evening for the whole run, because both the list
 * of entries and the day texts depend on what today is.
 */
import { textsOf } from '@/core/texts/texts';
import type { ChatMessage } from '../state/chat/chatSlice';
import { normalised } from '../state/chat/normalised';
import { buildMessageList } from './list/buildMessageList';
import { createRows } from './list/rows';
import { calendarText } from './messages/calendar';
import { mergedReactions } from './reactions/mergedReactions';
import { placesAround, scaleAt, unitOf } from './reactions/picker';

/** A time in February 2027, in the device's time zone. */
const at = (day: number, hour = 19, minute = 5) =>
  new Date(2027, 1, day, hour, minute).toISOString();

/**
 * Without a time, the message is of 19:05 on the 12th, which is yesterday by the faked clock.
 * Without a type it is an ordinary message.
 */
function said(id: string, memberId: string, createdAt = at(12), messageType?: string): ChatMessage {
  return { id, memberId, createdAt, messageType, __typename: 'CHATMessage' };
}

/**
 * Writes each entry as its message ids with a plus between them, and a slash in front where a new
 * day begins. So '/m6+m7' is one entry of two messages that opens a day.
 */
const outline = (messages: ChatMessage[]) =>
  buildMessageList(messages).map(
    (entry) => (entry.newDay ? '/' : '') + entry.messages.map(({ id }) => id).join('+'),
  );

// Now is 20:05 on the 13th. The tables below are built before this runs, which does no harm, as
// `at` takes its day from its arguments and not from the clock.
beforeAll(() => jest.useFakeTimers({ now: new Date(at(13, 20)) }));
afterAll(() => jest.useRealTimers());

// Of events in a row only the last stays, so b1 gives way to b2. Messages of one sender join until
// something else comes between them, or midnight does: m5 at 23:50 and m6 at 0:10 are only twenty
// minutes apart, yet m6 starts a new entry. An event with nothing after it stays only if it is of
// today, and one followed by a message of a later day goes.
test.each<[string, ChatMessage[], string[]]>([
  [
    'two days of everything',
    [
      said('b1', 'BRAKKO'),
      said('b2', 'BRAKKO'),
      said('m1', 'lo'),
      said('m2', 'lo'),
      said('a1', 'signe', at(12), 'ANNOUNCEMENT_JOINED_GROUP'),
      said('m3', 'lo'),
      said('s1', 'lo', at(12), 'SHARE_PREDICTION'),
      said('m4', 'lo'),
      said('m5', 'vera', at(12, 23, 50)),
      said('m6', 'vera', at(13, 0, 10)),
      said('m7', 'vera', at(13)),
    ],
    ['b2', 'm1+m2', 'a1', 'm3', 's1', 'm4', 'm5', '/m6+m7'],
  ],
  ['events alone, of today', [said('b1', 'BRAKKO'), said('b2', 'BRAKKO', at(13))], ['b2']],
  ['events alone, of yesterday', [said('b1', 'BRAKKO')], []],
  ['an event of the day before', [said('b1', 'BRAKKO'), said('m1', 'lo', at(13))], ['m1']],
  [
    'an event within a run',
    [said('m1', 'vera'), said('b1', 'BRAKKO'), said('m2', 'vera')],
    ['m1', 'b1', 'm2'],
  ],
])('entries: %s', (_, messages, entries) => expect(outline(messages)).toEqual(entries));

test('an older page changes no bubble’s key, and a new message no other entry’s rows', () => {
  const rowsOf = createRows();
  const held = [said('m2', 'vera'), said('m3', 'lo')];
  expect(rowsOf(held, 'lo').map(({ key }) => key)).toEqual([
    'sender m2',
    'message m2',
    'message m3',
  ]);
  // The older page puts another message of vera's before m2. The name then belongs above m1, so
  // only the last two keys are compared.
  const paged = [said('m1', 'vera'), ...held];
  const before = rowsOf(paged, 'lo');
  expect(before.map(({ key }) => key).slice(-2)).toEqual(['message m2', 'message m3']);
  const after = rowsOf([...paged, said('m4', 'otto')], 'lo');
  // `includes` compares by identity, so equal copies of the old rows would fail here. Both calls
  // must go through the same `rowsOf`.
  expect(after.filter((row) => !before.includes(row)).map(({ key }) => key)).toEqual([
    'sender m4',
    'message m4',
  ]);
});

// The weekday is used up to six days back. The 6th was a Saturday too, so its weekday would be
// ambiguous, and the date is shown.
test.each([
  [13, 'Idag 19:05'],
  [12, 'Igår 19:05'],
  [9, 'I tisdags 19:05'],
  [7, 'I söndags 19:05'],
  [6, '2027-02-06'],
])('on Saturday the 13th, the %ith is "%s"', (day, text) =>
  expect(calendarText(at(day), textsOf('chat.calendar'))).toBe(text),
);

// Five line breaks in the middle shrink to two, which is one empty line. The space after the last
// word stays, as only line breaks are taken from the ends.
test('a text leaves without empty lines around it', () =>
  expect(normalised('\n\nHej\n\n\n\n\nalla \n\n')).toBe('Hej\n\nalla '));

// Each pair is a reaction and its number, written together, so '72' is reaction 7 with the number
// 2. A repeated reaction isn't summed: 3 and 5 give 5. B stays before 7, although a plain object
// would list the numeric key first. Text that is no JSON, or no list, gives nothing.
test.each([
  ['[{"A":3},{"B":3},{"A":5}]', 'A5 B3'],
  ['[{"B":1},{"7":2}]', 'B1 72'],
  ['[{"A":9},null,{"B":"2"}]', 'B2'],
  ['{"A":1}', ''],
  ['no JSON', ''],
])('the reactions %s are "%s"', (text, merged) =>
  expect([...mergedReactions(text)].map((pair) => pair.join('')).join(' ')).toBe(merged),
);

test('the picker’s pictures fit the screen, and grow in from the right', () => {
  expect([430, 320].map((width) => unitOf(width).toFixed(1))).toEqual(['40.0', '27.8']);
  // At the same moment the picture with code 1 has its full size, while the one with code 8 hasn't
  // begun to grow.
  const scales = [1, 2, 5, 8].map((code) => scaleAt(7 / 9, code).toFixed(2));
  expect(scales).toEqual(['1.00', '0.71', '0.50', '0.00']);
});

// The area reaches from 100 to 600. A bubble from 300 to 350 leaves 200 above it and 250 below,
// and both results are 30 less; reactions take 10 more below. Neither result goes under 0. The
// drawer starts 10 above the bubble's top, but stays between -10 and 454, which is 500 - 46.
test.each([
  [300, false, { above: 170, below: 220, drawer: 190 }],
  [300, true, { above: 170, below: 210, drawer: 190 }],
  [20, false, { above: 0, below: 500, drawer: -10 }],
  [590, false, { above: 460, below: 0, drawer: 454 }],
])('around a bubble at %i', (top, hasReactions, places) =>
  expect(
    placesAround({ messageId: '', top, height: 50, hasReactions }, { top: 100, height: 500 }, 46),
  ).toEqual(places),
);
