import { seasonChanged } from '@/core/contest/seasonSlice';
import * as v from '@/core/shapes';
import { afterRestore, type DataOf } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { sameJson } from '@/core/values/compare';
import { fromJson } from '@/core/values/fromJson';
import { integer } from '@/core/values/numbers';
import { isChild } from './isMinor';
import { isFriend } from './people';
import { guardianStatus, personMembers } from './receivedUser';
import * as actions from './userEvents';
import { userData, type GuardianStatus, type UserRecord } from './userRecord';

export interface UserState {
  currentUserId: string | null;
  /** While the error screen shows, the signed-in user is here instead of in `currentUserId`. */
  lastUserId: string | null;
  /** Everybody who has signed in on this device. After a sign-out a record has no tokens. */
  users: Record<string, UserRecord>;
}

const initial: UserState = { currentUserId: null, lastUserId: null, users: {} };

const rank = v.maybe(v.object({ rank: v.maybe(v.numeric), score: v.maybe(v.numeric) }));
const person = {
  ...personMembers,
  accounts: v.maybe(v.listOf(v.object({}))),
  profileImage: v.maybe(v.string()),
  profileStyle: v.maybe(v.union([v.array(v.numeric), v.string()])),
  feedUnfollowing: v.maybe(v.array(v.numeric)),
  feedFilter: v.maybe(v.array(v.string())),
  rank,
  lastRank: rank,
};

/**
 * Friends and users that can't be read are left out. But without the signed-in user's own record,
 * the whole slice counts as damaged.
 */
const stored = v.pipe(
  v.object({
    currentUserId: v.nullable(v.text),
    users: v.tableOf(
      v.object({
        ...person,
        guardianStatus: v.maybe(guardianStatus),
        friends: v.maybe(v.tableOf(v.object(person))),
      }),
    ),
  }),
  v.check(({ currentUserId, users }) => !currentUserId || currentUserId in users),
);

const VITAL: (keyof UserRecord)[] = [
  ...(['userId', 'accessToken', 'refreshToken', 'type', 'username', 'email'] as const),
  // At the start, hearts may be sent before the login has brought the accounts. The call must name
  // a verified account.
  'accounts',
  ...(['jury', 'birthDate', 'birthYear', 'guardianStatus', 'hasSeenIntro'] as const),
];

/**
 * What is kept if the stored slice can't be read, or crashes the app: enough to stay signed in. The
 * login brings the rest again.
 */
function vital({ users, ...ids }: UserState): Partial<UserState> {
  const records = Object.entries(users).map(([userId, record]) => [
    userId,
    Object.fromEntries(VITAL.map((field) => [field, record[field]])),
  ]);
  return { ...ids, users: Object.fromEntries(records) };
}

type Edit = (record: UserRecord) => UserRecord;

function edit(state: UserState, userId: string | null | undefined, change: Edit): UserState {
  const record = userId ? state.users[userId] : undefined;
  if (!userId || !record) return state;
  return { ...state, users: { ...state.users, [userId]: change(record) } };
}

const editCurrent = (state: UserState, change: Edit) => edit(state, state.currentUserId, change);

/**
 * Gives a picture's address a new suffix, so that every cache loads the changed picture. A suffix
 * without decimals might come twice, and a phone would show the old picture again.
 */
const freshAddress = (address: string): string =>
  `${address.split('?c=')[0]}?c=${Math.random() * 788}`;

const withFreshPicture: Edit = (record) =>
  record.profileImage ? { ...record, profileImage: freshAddress(record.profileImage) } : record;

export function withoutTokens(record: UserRecord): UserRecord {
  const { accessToken: _a, refreshToken: _r, apToken: _i, ...rest } = record;
  return rest;
}

const VISIBLE_BY_DEFAULT = {
  tiltAvail: true,
  voteVisible: true,
  predictionVisible: true,
  userPostsVisible: true,
  chatVideoVisible: true,
};

/** The record to which a login adds its data: that of an earlier login, or a new one. */
function recordBefore(known: UserRecord | undefined, data: UserRecord): UserRecord {
  const guardianStatus: GuardianStatus = { state: '', guardianEmail: '' };
  const record: UserRecord = {
    hofIntro: false,
    seenQuizIntro: false,
    liked_counter: 0,
    ...VISIBLE_BY_DEFAULT,
    ...(known ?? { userId: data.userId, friends: {}, guardianStatus }),
  };
  if (!record.guardianStatus && data.birthDate && isChild(data.birthDate)) {
    record.guardianStatus = { state: 'not-found', guardianEmail: '' };
  }
  return record;
}

function logIn(state: UserState, data?: Partial<UserRecord>): UserState {
  if (!data?.userId) return state;
  const record = userData(
    recordBefore(state.users[data.userId], { ...data, userId: data.userId }),
    data,
  );
  return {
    currentUserId: data.userId,
    lastUserId: null,
    users: { ...state.users, [data.userId]: withFreshPicture(record) },
  };
}

/** Changes the record of the current user, or that of one of their friends. */
function editTarget(state: UserState, friendId: string | undefined, change: Edit): UserState {
  if (!friendId || friendId === state.currentUserId) return editCurrent(state, change);
  return editCurrent(state, (user) => {
    const friend = user.friends?.[friendId] ?? ({} as UserRecord);
    const { friends } = withoutTheirFriends(user);
    return { ...user, friends: { ...friends, [friendId]: change(friend) } };
  });
}

/**
 * Removes the friends' own lists of friends. Together, these lists would be many times as large as
 * the rest of the record. So only the friend who was looked at last may have one.
 */
const withoutTheirFriends: Edit = (user) => {
  const { friends = {} } = user;
  if (!Object.values(friends).some((friend) => friend.friends)) return user;
  const entries = Object.entries(friends).map(([id, { friends: _theirs, ...rest }]) => [id, rest]);
  return { ...user, friends: Object.fromEntries(entries) };
};

/**
 * A friend's new record. It keeps the friend's own list of friends, because the viewer may be
 * reading that list. If nothing has changed, the record stays the same object.
 */
function renewed(known: UserRecord | undefined, entry: object): UserRecord {
  const fresh = userData({}, entry);
  if (known?.friends) fresh.friends = known.friends;
  return known && sameJson(known, fresh) ? known : fresh;
}

function takeFriends(
  state: UserState,
  { list, user }: DataOf<typeof actions.friendsReceived>,
): UserState {
  if (!Array.isArray(list)) return state;
  const listed = user ? list.filter(isFriend) : list;
  if (!list.length) return state;
  return editTarget(state, user?.userId, (target) => {
    const entries = listed.map((entry) => [
      entry.userId,
      renewed(target.friends?.[entry.userId], entry),
    ]);
    return { ...target, friends: Object.fromEntries(entries) };
  });
}

export function unfollowedIds(text: unknown): number[] {
  const ids = fromJson(text);
  return Array.isArray(ids) ? ids.map(integer) : [];
}

export const userReducer = reducerOf(initial, stored, vital)
  // Earlier versions of the app also stored every friend's own list of friends.
  .on(afterRestore, (state) => editCurrent(state, withoutTheirFriends))
  // In the new season, the favourite's number belongs to another song, so forget it. Don't log in
  // again to get the new favourite: the answer may still have last season's hearts, and they would
  // count for the new songs.
  .on(seasonChanged, (state) =>
    editCurrent(state, (record) => ({ ...record, favoriteThisYear: null })),
  )
  .on(actions.userLoggedIn, logIn)
  .on(actions.userLoggedOut, ({ users }) => ({
    currentUserId: null,
    lastUserId: null,
    users: Object.fromEntries(
      Object.entries(users).map(([userId, record]) => [userId, withoutTokens(record)]),
    ),
  }))
  .on(actions.putUserInNether, (state) => ({
    ...state,
    currentUserId: null,
    lastUserId: state.currentUserId,
  }))
  .on(actions.reviveUser, (state) =>
    state.currentUserId || !state.lastUserId
      ? state
      : { ...state, currentUserId: state.lastUserId, lastUserId: null },
  )
  .on(actions.setNewTokens, (state, { userId, oldRefreshToken, accessToken, refreshToken }) =>
    userId && oldRefreshToken && state.users[userId]?.refreshToken === oldRefreshToken
      ? edit(state, userId, (record) => ({ ...record, accessToken, refreshToken }))
      : state,
  )
  .on(actions.profileUpdated, (state, data) =>
    editCurrent(state, (record) => {
      const { accessToken, refreshToken } = record;
      const fresh = userData(record, data);
      // Keep the viewer group that the record has. The profile service computes one too, but
      // doesn't know whether the viewer has changed theirs in this app.
      const jury = record.jury ?? fresh.jury;
      return withFreshPicture({ ...fresh, accessToken, refreshToken, jury });
    }),
  )
  .on(actions.profilePictureUpdated, (state) => editCurrent(state, withFreshPicture))
  .on(actions.updateUserAccounts, (state, { userId, accounts, email }) =>
    edit(state, userId, (record) => ({ ...record, accounts, email })),
  )
  .on(actions.updateJury, (state, { userId, birthDate, jury }) =>
    edit(state, userId, (record) => ({ ...record, birthDate, jury })),
  )
  .on(actions.updateUserTerms, (state, { userId, termsVersion }) =>
    edit(state, userId, (record) => ({ ...record, termsVersion })),
  )
  .on(actions.updateUserKvintoTerms, (state, { userId, termsKvintoVersion }) =>
    edit(state, userId, (record) => ({ ...record, termsKvintoVersion })),
  )
  .on(actions.setGuardianStatus, (state, { userId, status }) => {
    // The account client adds the tokens of its call to every answer.
    const { accessToken: _a, refreshToken: _r, ...told } = status;
    return edit(state, userId, (record) => {
      // Not every answer repeats the guardian's address.
      const guardianEmail = told.guardianEmail || record.guardianStatus?.guardianEmail;
      return { ...record, guardianStatus: { ...told, ...(guardianEmail && { guardianEmail }) } };
    });
  })
  .on(actions.updateGuardianState, (state, data) =>
    edit(state, data.userId, (record) => ({
      ...record,
      guardianStatus: { ...record.guardianStatus, state: data.state },
    })),
  )
  .on(actions.addLikeCount, (state, { userId }) =>
    edit(state, userId, (record) => ({
      ...record,
      liked_counter: (integer(record.liked_counter) || 0) + 1,
    })),
  )
  .on(actions.updateFeedFilter, (state, { user, filter }) =>
    edit(state, user?.userId, (record) => ({
      ...record,
      feedFilter: filter.length ? [...filter] : null,
    })),
  )
  .on(actions.rankUpdated, (state, { userId, rank, score }) =>
    edit(state, userId, (record) => ({
      ...record,
      lastRank: { ...record.rank },
      rank: rank && score ? { rank, score } : { rank: 1, score: 0 },
    })),
  )
  .on(actions.setSeenHofIntro, (state) =>
    editCurrent(state, (record) => ({ ...record, hofIntro: true })),
  )
  .on(actions.setSeenQuizIntro, (state) =>
    editCurrent(state, (record) => ({ ...record, seenQuizIntro: true })),
  )
  .on(actions.setUserSeenIntro, (state) =>
    editCurrent(state, (record) => ({ ...record, hasSeenIntro: true })),
  )
  .on(actions.friendsReceived, takeFriends)
  .on(actions.removeFriend, (state, friendId) =>
    editCurrent(state, (record) => {
      const { [friendId]: _removed, ...friends } = record.friends ?? {};
      return { ...record, friends };
    }),
  )
  .on(actions.unfollows, (state, data) =>
    editTarget(state, data?.userId, (target) => ({
      ...target,
      feedUnfollowing: unfollowedIds(data?.ids),
    })),
  );

declare module '@/core/store/RootState' {
  interface RootState {
    user: UserState;
  }
}
