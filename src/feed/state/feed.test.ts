/*
 * Runs feed actions through the store's reducers and checks which posts the selectors then give,
 * above all on the start page. Actions are built first and applied in the order of the array, so a
 * list can be asked for early and still arrive late. Posts are read with the same shapes as the
 * service's answers, so their defaults and keys apply here too. The tables further down call the
 * readers of likes, polls, winners and trophies directly, without a list in the state.
 */
import { stateAfter } from '@/app/testing/stateAfter';
import { userLoggedIn } from '@/backend/user/userEvents';
import { build } from '@/core/settings/build';
import { read } from '@/core/shapes';
import type { PlainAction } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { unchecked } from '@/core/values/unchecked';
import { getAchievementsListSuccess } from '@/rewards/state/trophiesSlice';
import { calculateCurrentResults, trophyIn, winnerIn } from './postContents';
import { globalPost, userFeedPost, type FeedPost } from './posts';
import { worthOf, type PostPlace } from './responses';
import { senderPosts, startPagePosts } from './selectors';
import {
  listArrived,
  sequenceNumber,
  oldestLetGo,
  postAnnounced,
  postDeleted,
  reacted,
  reactionFailed,
  type ListName,
} from './slice';

/**
 * `hour` goes into the text as it is, so it needs two digits: 9 would give "T9:00", which is no
 * ISO time.
 */
const fields = (id: string, hour: number) => ({
  id,
  content: '301',
  createdAt: `2026-02-07T${hour}:00:00Z`,
});
/**
 * `more` is spread last, so a test can replace the sender and the type as well as add likes or a
 * poll.
 */
const news = (id: string, program?: string, hour = 12, more = {}) =>
  read(globalPost, {
    ...fields(id, hour),
    userId: 'editors',
    type: 'BRAKKO_NEWS',
    program,
    ...more,
  });
/**
 * These posts are an hour older than those of `news` unless a test says otherwise, so they sort
 * behind them.
 */
const done = (id: string, userId: string, type = 'VOTE', hour = 11) =>
  read(userFeedPost, { userPost: { ...fields(id, hour), userId, type } });
/**
 * The default for `askedAt` is taken at each call, so a list counts as asked for when it is built,
 * not when it is applied. Tests of late answers pass a number that they took earlier.
 */
const list = (name: ListName, posts: FeedPost[], askedAt = sequenceNumber()) =>
  listArrived({ viewerId: 'lo', name, posts, askedAt });

/**
 * The programs and the user are put in after all actions have run. So "lo" is the current user
 * here even if the actions logged in somebody else, and `own` can override any field of that user.
 */
function loAfter(actions: PlainAction[], own = {}): RootState {
  const state = stateAfter(userLoggedIn({ userId: 'lo' }), ...actions);
  const friends = {
    vera: { userId: 'vera', state: 'FRIENDS' },
    tuva: { userId: 'tuva', state: 'REQUEST_SENT' },
  };
  const lo = { userId: 'lo', userPostsVisible: true, friends, ...own };
  return unchecked({
    ...state,
    app: { ...state.app, programs: [{ short: 'kv' }, { short: 'ef' }] },
    user: { currentUserId: 'lo', users: { lo } },
  });
}
/**
 * The ids are joined without a separator, so "n3231" means the posts n, 32 and 31.
 */
const shown = (actions: PlainAction[], own = {}) =>
  startPagePosts(loAfter(actions, own))
    .map(({ id }) => id)
    .join('');

describe('the start page’s list', () => {
  // The program of c isn't among the app's programs, yet c is expected on the page. The post d has
  // no program and is expected nowhere, although it is the newest.
  const global = list('global null', [
    news('a', 'kv'),
    news('b', 'ef', 11),
    news('c', 'news', 11),
    news('d', undefined, 13),
  ]);
  // Only e, the viewer's own vote, is expected to show. Tuva hasn't accepted the request yet, and
  // the content "301" holds neither a trophy picture for h nor an arena id for i.
  const user = list('user', [
    done('e', 'lo'),
    done('f', 'tuva'),
    done('g', 'vera', 'STAGE'),
    done('h', 'vera', 'TROPHY'),
    done('i', 'vera', 'CHECKIN'),
  ]);

  // A filter for "ef" drops a, which belongs to "kv", but keeps c. An unknown program such as
  // "gone" doesn't count: if nothing else is in the filter, the page is unfiltered.
  test.each([
    [{}, 'abce'],
    [{ feedFilter: ['ef'] }, 'bce'],
    [{ feedFilter: ['ef', 'gone'] }, 'bce'],
    [{ feedFilter: ['gone'] }, 'abce'],
    [{ userPostsVisible: false }, 'abc'],
  ])('is merged stably, without what has no card: %j', (own, ids) => {
    // The posts b, c and e have the same time, so their order shows that ties keep the order
    // within a list, with the global feed before the user's.
    expect(shown([global, user], own)).toBe(ids);
  });

  // The second address begins with the whole host of the first, so comparing only the beginnings
  // of the texts would let it through.
  test.each([
    ['https://pokaler.example/a.png', 'h'],
    ['https://pokaler.example.evil/a.png', ''],
  ])('has a friend’s trophy with the picture %s if the catalogue names its host', (picture, id) => {
    const post = { ...fields('h', 11), userId: 'vera', type: 'TROPHY' };
    const content = JSON.stringify({ image_unlocked: picture });
    // The catalogue has another picture on the same host, so the host decides and not the full
    // address.
    const trophies = [{ code: 1, image_unlocked: 'https://pokaler.example/1.png' }];
    const catalogue = { name: 'Alla', slug: 'alla', sort_order: 1, hidden: false, trophies };
    const told = read(userFeedPost, { userPost: { ...post, content } });
    const lists = [list('global null', []), list('user', [told])];
    expect(shown([getAchievementsListSuccess([catalogue]), ...lists])).toBe(id);
  });

  test('has no post of somebody whom the viewer dropped, but the sender’s own list has', () => {
    // The senders' ids are texts here, while `feedUnfollowing` below holds the number 31, so the
    // comparison has to bridge the two types.
    const posts = ['31', '32'].map((userId) => news(userId, 'kv', 12, { userId, type: 'ARTIST' }));
    // This post is from an editor, who may have the same id as the dropped artist. So it stays.
    posts.push(news('n', 'kv', 12, { userId: '31' }));
    const heard = [list('global null', []), list('user', []), list('sender 31', [])];
    const announced = [...heard, ...posts.map((post) => postAnnounced(post))];
    expect(shown(announced, { feedUnfollowing: [31] })).toBe('n32');
    // All three posts have the same time, and the one announced last comes first.
    expect(shown(announced)).toBe('n3231');
    // The post n has the sender id 31 too, so a length of 1 shows that the type keeps it out.
    expect(senderPosts(loAfter(announced), '31', 'ARTIST')).toHaveLength(1);
  });

  test('waits for both feeds, and is nobody else’s', () => {
    expect(shown([global])).toBe('');
    expect(shown([global, user, userLoggedIn({ userId: 'lo' })])).toBe('abce');
    // `loAfter` makes "lo" the current user again, so the empty page comes from how the feed's
    // state treats Vera's login.
    expect(shown([global, user, userLoggedIn({ userId: 'vera' })])).toBe('');
  });

  test('an answer that was overtaken undoes neither events nor a newer answer', () => {
    // Both numbers are taken before the events are built, so both answers were asked for before n
    // was announced and a was deleted.
    const [older, slow] = [sequenceNumber(), sequenceNumber()];
    const events = [
      postAnnounced(news('n', 'kv', 14)),
      postAnnounced(news('n', 'kv', 14)),
      postDeleted('global:a'),
    ];
    const late = [
      list('global null', [news('a', 'kv'), news('x', 'kv')], slow),
      list('global null', [], older),
    ];
    // The slow answer brings x and drops b and c. It neither removes n, which it doesn't know yet,
    // nor brings back a. The older answer arrives last and is empty, but changes nothing. The
    // double announcement of n shows once.
    expect(shown([global, user, ...events, ...late])).toBe('nxe');
    // This list was asked for after the events, so its emptiness counts and even n goes.
    expect(shown([global, user, ...events, list('global null', [])])).toBe('e');
  });

  test('a post that is read again stays the same object, with the poll that a sender’s list lacks', () => {
    const poll = { pollId: 'p', question: '?', answers: '{"1": "Ja"}' };
    const first = news('a', 'kv', 12, { poll });
    const { feed } = loAfter([
      list('global null', [first]),
      list('sender editors', [news('a', 'kv')]),
    ]);
    // `toBe` compares identity, so an equal copy would fail as well as a post without its poll.
    expect(feed.posts['global:a']).toBe(first);
  });

  test('a failed reaction stays until a list that was asked for after the failure', () => {
    // Built before the failure, so its answer can't tell what became of the reaction, even though
    // it arrives afterwards.
    const before = list('global null', [news('a', 'kv')]);
    const failed = [reacted({ key: 'global:a', code: 5 }), reactionFailed('global:a'), before];
    expect(loAfter(failed).feed.reactions['global:a']).toMatchObject({ code: 5 });
    expect(loAfter([...failed, list('sender editors', [news('a', 'kv')])]).feed.reactions).toEqual(
      {},
    );
  });
});

// Ids without quotes are split at the commas, and a friend without a code gets the plain like, 1.
// In the second row 7 and "7" are one id, null is dropped, and the unknown code 99 becomes 1.
// Unreadable reactions don't cost the ids.
test.each([
  [{ friendIds: '[vera, otto]', reactions: '[{"otto": 5}]' }, 'vera1 otto5'],
  [{ friendIds: '[7, "7", null]', reactions: [{ 7: 99 }] }, '71'],
  [{ friendIds: '["vera"]', reactions: 'x{' }, 'vera1'],
  [{ friendIds: '{}' }, ''],
])('the likes %j', (likes, told) => {
  expect(
    news('a', 'kv', 12, { likes })
      .likes?.map(({ userId, code }) => userId + code)
      .join(' '),
  ).toBe(told);
});

// The two rows for a host differ only in the counter: after 99 others this like is the hundredth
// and adds "100_likes", after 2000 it doesn't. On the start page the same type gives that event at
// 2000 and isn't counted.
test.each<[PostPlace, string, number | undefined, boolean, string[]]>([
  ['start', 'ARTIST', 99, true, ['like_artistpost']],
  ['start', 'PROFILE', 2000, false, ['100_likes']],
  ['artist', 'ARTIST', undefined, false, ['like_artistpost']],
  ['host', 'PROFILE', 99, true, ['like_artistpost', '100_likes']],
  ['host', 'PROFILE', 2000, true, ['like_artistpost']],
])(
  'on the %s page a like of %s after %s others',
  (place, type, liked_counter, isCounted, events) => {
    expect(worthOf(news('a', 'kv', 12, { type }), { userId: 'lo', liked_counter }, place)).toEqual({
      isCounted,
      events,
    });
  },
);

// The count for 9 has no answer in the poll but is part of the total of 8, so the shares needn't
// add up to 100. Answer 1 has 3 of 8, which is 37.5 and rounds to 38. An added 3 makes it 3 of 9,
// or 33.
test.each([
  [undefined, [38, 50, 0], 8],
  [3, [33, 44, 11], 9],
])('a poll’s shares after the answer %s', (added, shares, sum) => {
  const poll = { answers: { 3: 'c', 1: 'a', 2: 'b' }, results: { 1: 3, 2: 4, 9: 1 } };
  const { rows, total } = calculateCurrentResults(poll, added);
  expect([rows.map(({ percent }) => percent), total]).toEqual([shares, sum]);
});

test('a winner is named in a record or by its number', () => {
  // The text "12" is no record, so the content itself is read as the number. `toEqual` treats NaN
  // as equal to NaN.
  expect(['{"contestant": "12"}', '12', '{'].map(winnerIn)).toEqual([12, 12, NaN]);
});

// Only in "live", and only below the API host's own icon folder, does the address change. The rest
// of the path after that folder is kept.
test.each([
  ['live', 'https://api.example/achievement-icons/a.png', 'https://icons.example/icons/a.png'],
  [
    'live',
    'https://other.example/achievement-icons/a.png',
    'https://other.example/achievement-icons/a.png',
  ],
  [
    'dev',
    'https://api.example/achievement-icons/a.png',
    'https://api.example/achievement-icons/a.png',
  ],
])('in "%s" the trophy picture %s', (environment, image_unlocked, picture) => {
  const settings = {
    ...build,
    environment,
    apiHost: 'https://api.example',
    trophyIconHost: 'https://icons.example',
  };
  expect(trophyIn(JSON.stringify({ image_unlocked }), settings)?.picture).toBe(picture);
});

// One feed alone gives an empty page until `isLate` is true, whichever of the two it is.
test.each([
  ['global null', news('a', 'kv')],
  ['user', done('a', 'vera')],
] as const)('if only the feed "%s" comes, it soon shows by itself', (name, post) => {
  const state = loAfter([list(name, [post])]);
  const idsOf = (isLate: boolean) => startPagePosts(state, isLate).map(({ id }) => id);
  expect([idsOf(false), idsOf(true)]).toEqual([[], ['a']]);
});

test('a feed lets go of the oldest of many posts, and a removed one doesn’t come back', () => {
  // The semicolon ends each id, so that the ids stay apart in the joined text of `shown`.
  const many = Array.from({ length: 400 }, (_, n) => news(`${n};`, 'kv', 12));
  const opened = [list('global null', [news('old;', 'kv')]), list('user', [done('own;', 'vera')])];
  const asked = sequenceNumber();
  const evening = [...opened, ...many.map(postAnnounced), postDeleted('global:399;')];
  const kept = loAfter([...evening, oldestLetGo()]);
  // These are the 150 newest global posts, 249 to 398, and the viewer's one user post. The deleted
  // 399 takes up no place among the 150.
  expect(Object.keys(kept.feed.posts)).toHaveLength(151);
  expect(startPagePosts(kept).map(({ id }) => id)).toEqual(
    expect.arrayContaining(['398;', '249;', 'own;']),
  );
  // Asked for before the evening's posts, this answer still has 399. The deletion must therefore
  // be remembered even after the oldest posts were let go.
  const late = list('global null', many.slice(390), asked);
  expect(shown([...evening, oldestLetGo(), late])).not.toContain('399;');
  // A short list keeps all its posts.
  expect(shown([...opened, oldestLetGo()])).toBe('old;own;');
});
