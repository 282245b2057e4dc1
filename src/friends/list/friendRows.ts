/*
 * Turns friends and followed artists into the flat array of rows that the friends tab shows.
 * People are filtered, sorted and split into requests and others, artists are sorted and split by
 * type, and `sectionOf` wraps each group in a heading and a space. The row makers are memoized, so
 * unchanged input objects give back the same row objects.
 */
import { weakMapMemoize } from 'reselect';

import type { UserRecord } from '@/backend/user/userRecord';
import { byCodeUnits } from '@/core/values/compare';
import type { ArtistFriend } from './artistFriends';

export type Section = 'Request' | 'Friend' | 'Artist' | 'Profile';

export type Row = { key: string } & (
  | { kind: 'add' }
  | { kind: 'heading'; section: Section }
  | { kind: 'person'; friend: UserRecord }
  | { kind: 'artist'; artist: ArtistFriend }
  | { kind: 'gap' | 'end' }
);

// The list redraws a row that is a new object. So each row stays the same object as long as
// possible.
const ADD: Row = { kind: 'add', key: 'add' };
const heading = weakMapMemoize((section: Section): Row => ({
  kind: 'heading',
  key: section,
  section,
}));
/**
 * Both kinds share one key, so the space below a section keeps its key when it changes from a gap
 * to the end.
 */
const space = weakMapMemoize((kind: 'gap' | 'end', section: Section): Row => ({
  kind,
  key: `after ${section}`,
}));
const personRow = weakMapMemoize((friend: UserRecord, section: Section): Row => ({
  kind: 'person',
  key: `${section}/${friend.userId}`,
  friend,
}));
const artistRow = weakMapMemoize((artist: ArtistFriend): Row => ({
  kind: 'artist',
  key: `${artist.type}/${artist.id}`,
  artist,
}));

const nameOf = ({ username }: UserRecord) => username?.toLowerCase() || '\uffff';
/** Requests that the viewer has received come before those that they have sent. */
const byStateAndName = (one: UserRecord, other: UserRecord) =>
  byCodeUnits(one.state ?? '', other.state ?? '') || byCodeUnits(nameOf(one), nameOf(other));

const isRequest = ({ state }: UserRecord) =>
  state === 'REQUEST_SENT' || state === 'REQUEST_RECEIVED';

/**
 * An empty section vanishes whole, with its heading and its space.
 */
const sectionOf = (section: Section, rows: Row[], after: 'gap' | 'end') =>
  rows.length ? [heading(section), ...rows, space(after, section)] : [];

/** All rows of the friends tab, from top to bottom. */
export function friendRows(friends: UserRecord[], followed: ArtistFriend[]): Row[] {
  const people = friends.filter(({ state }) => state).sort(byStateAndName);
  const requests = people.filter(isRequest).map((one) => personRow(one, 'Request'));
  const others = people.filter((one) => !isRequest(one)).map((one) => personRow(one, 'Friend'));
  // `sort` works in place, so the caller's array is copied first. For `people`, `filter` has
  // already made a new array.
  const byName = [...followed].sort((one, other) => byCodeUnits(one.name, other.name));
  // `artistRow` is called with the artist alone. Passed straight to `map`, it would also get the
  // index and the array, and these would become part of its cache key.
  const [artists, hosts] = ['Artist', 'Profile'].map((wanted) =>
    byName.filter(({ type }) => type === wanted).map((one) => artistRow(one)),
  );
  return [
    ADD,
    ...sectionOf('Request', requests, 'gap'),
    ...sectionOf('Friend', others, 'gap'),
    ...sectionOf('Artist', artists, hosts.length ? 'gap' : 'end'),
    ...sectionOf('Profile', hosts, 'end'),
  ];
}
