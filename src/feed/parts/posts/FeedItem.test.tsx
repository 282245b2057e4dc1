/*
 * Tests which posts the start page lets through and whose name they carry, depending on where they
 * came from. `firstText` puts a post into the store as a friend's or as the service's, lets the
 * selector choose, and renders what is left. A last test checks when an artist's post links to the
 * artist.
 */
import { render, screen } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { stateAfter } from '@/app/testing/stateAfter';
import { read } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import { globalPost, userFeedPost } from '../../state/posts';
import { startPagePosts } from '../../state/selectors';
import { listArrived, sequenceNumber } from '../../state/slice';
import { FeedItem } from './FeedItem';

const TROPHY = { image_unlocked: 'https://palvo.example/a.png', description_unlocked: 'En pokal' };
/**
 * None of these is on the expected host. The first only begins with its name, the second has it as
 * the user name before the "@", and the third is no address at all.
 */
const ELSEWHERE = ['https://palvo.example.evil/a.png', 'https://palvo.example@evil/a.png', 'x'];

/** Viewers and hosts are numbered separately, so Vera may have the same id as a host. */
const VERA = '900';

/**
 * Shows a post with Vera's id, which is also a host's. It comes from Vera as a friend, or from the
 * service. Returns its first text, or null if the start page leaves the post out.
 */
function firstText(source: 'friend' | 'service', type: string, content: unknown) {
  const { lineup } = stateAfter();
  // The host gets the same number as Vera. A mix-up of the two would show "Mimmi" for a friend's
  // post, or "VeraVisslar" for a host's.
  const profiles = [unchecked<(typeof lineup.profiles)[0]>({ profile_id: 900, name: 'Mimmi' })];
  startFakeServices(() => ({ body: {} }), { lineup: { ...lineup, profiles } });
  const vera = { userId: VERA, username: 'VeraVisslar', state: 'FRIENDS' };
  signIn('lo', { userPostsVisible: true, friends: { [VERA]: vera } });
  const post = {
    id: '1',
    userId: VERA,
    type,
    content: typeof content === 'string' ? content : JSON.stringify(content),
    createdAt: 1_800_000_000_000,
    program: 'news',
    senderHeader: { a: 'Liv', s: 'Tusen trianglar' },
  };
  // The post goes into one list only, and the other arrives empty. Each source has its own reader,
  // as a friend's post comes wrapped in `userPost`.
  const lists = {
    user: source === 'friend' ? [read(userFeedPost, { userPost: post })] : [],
    'global null': source === 'service' ? [read(globalPost, post)] : [],
  } as const;
  for (const name of ['user', 'global null'] as const) {
    const posts = lists[name];
    globalStore.dispatch(listArrived({ viewerId: 'lo', name, posts, askedAt: sequenceNumber() }));
  }
  // The selector may have dropped the post, and then nothing is rendered.
  const [shown] = startPagePosts(globalStore.getState());
  if (!shown) return null;
  render(
    <StoreProvider store={globalStore}>
      <FeedItem post={shown} />
    </StoreProvider>,
  );
  // The pattern matches any text that isn't empty, so the first match is what the card begins
  // with.
  return screen.getAllByText(/./)[0].props.children;
}

/**
 * `null` means that the start page must leave the post out.
 */
type Row = [type: string, content: unknown, friends: string | null, services: string | null];

// The first four types carry a sender's name only from the service, and are left out when a
// friend's post claims them. "toString" is a name that every plain object inherits, so looking up
// the type must not find it.
test.each<Row>([
  ['BRAKKO_NEWS', 'Du har vunnit!', null, 'Dadaravurov'],
  ['CHAT', 'Du har vunnit!', null, 'Kvintora'],
  ['ARTIST', 'Du har vunnit!', null, 'Liv'],
  ['PROFILE', 'Du har vunnit!', null, 'Mimmi'],
  ['PREDICTION', 'Du har vunnit!', null, null],
  ['toString', 'Du har vunnit!', null, null],
  ['VOTE', '301', 'VeraVisslar', 'VeraVisslar'],
  ['TROPHY', TROPHY, 'VeraVisslar', 'VeraVisslar'],
  ...ELSEWHERE.map((image_unlocked): Row => ['TROPHY', { image_unlocked }, null, null]),
  ['CHECKIN', { id: 'made up' }, null, null],
  ['REACTION_CLAP', '{}', 'Bravo!', 'Bravo!'],
  ['REACTION_WINNER', '34', 'VeraVisslar', 'VeraVisslar'],
])(
  '%s with %j begins with %j from a friend, and with %j from the service',
  (type, content, friends, services) => {
    // Each call renders anew, and `screen` always refers to the latest render, so the second
    // result isn't read from the first card.
    expect(firstText('friend', type, content)).toBe(friends);
    expect(firstText('service', type, content)).toBe(services);
  },
);

// The two posts differ only in their date, and the same artist name gets a link only on the later
// one.
test.each([
  ['2026-12-01T18:00:00Z', 1],
  ['2026-05-01T18:00:00Z', 0],
])('an artist’s post of %s leads to %i of this season’s artists', (createdAt, count) => {
  startFakeServices(() => ({ body: {} }), stateAfter(getLineupSuccess(lineupFile())));
  signIn();
  const senderHeader = { a: 'Ett' };
  const post = { id: '1', userId: '11', type: 'ARTIST', content: 'Hej', createdAt, senderHeader };
  render(
    <StoreProvider store={globalStore}>
      <FeedItem post={read(globalPost, post)} />
    </StoreProvider>,
  );
  // The name must show in both cases, so a count of 0 means a card without a link and not a
  // missing card. The text "Hej" has no web address, so any link found isn't from the text.
  expect(screen.getByText('Ett')).toBeTruthy();
  expect(screen.queryAllByRole('link')).toHaveLength(count);
});
