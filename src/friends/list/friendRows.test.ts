/*
 * Checks the order and the keys of the rows that `friendRows` builds from people and artists in
 * mixed order.
 */
import type { ArtistFriend } from './artistFriends';
import { friendRows } from './friendRows';

const person = (userId: string, state: string, username: string | null = userId) => ({
  userId,
  state,
  username,
});
const artist = (id: number, name: string): ArtistFriend => ({ type: 'Artist', id, name });

test('requests come first, and each section is in the order of code units', () => {
  const people = [
    person('ab', 'REQUEST_SENT'),
    person('aa', 'REQUESTED'),
    person('nameless', 'FRIENDS', null),
    person('Cd', 'FRIENDS'),
    person('Bc', 'REQUEST_RECEIVED'),
    person('ad', 'FRIENDS'),
  ];
  // "DJ" comes before "Den" because a capital J has a lower code unit than a small e. "REQUESTED"
  // is not one of the two request states, so `aa` lands among the friends, after those in the
  // state "FRIENDS".
  const rows = friendRows(people, [artist(1, 'Den Hemliga Hatten'), artist(2, 'DJ Havregryn')]);
  expect(rows.map(({ key }) => key)).toEqual([
    'add',
    ...['Request', 'Request/Bc', 'Request/ab', 'after Request'],
    ...['Friend', 'Friend/ad', 'Friend/Cd', 'Friend/nameless', 'Friend/aa', 'after Friend'],
    ...['Artist', 'Artist/2', 'Artist/1', 'after Artist'],
  ]);
});
