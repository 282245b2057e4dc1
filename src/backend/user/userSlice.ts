import type { Action } from '@/core/store/actions';
import { fromJson } from '@/core/values/fromJson';
import { integer } from '@/core/values/integer';
import { reducerOf } from '@/core/store/reducerOf';
import { freshAddress } from './freshAddress';
import { isChild } from './isMinor';
import { userData, type Account, type GuardianStatus, type UserRecord } from './userRecord';

export interface UserState {
  currentUserId: string | null;
  /** The user who is put aside while the error screen shows. */
  lastUserId: string | null;
  /** Everybody who has signed in on this device; a record outlives its logout. */
  users: Record<string, UserRecord>;
}

/** A renewed pair, and the refresh token that it was renewed from. */
export interface TokenRecord {
  userId?: string;
  oldRefreshToken?: string;
  accessToken: string;
  refreshToken: string;
}

const initial: UserState = { currentUserId: null, lastUserId: null, users: {} };

type Edit = (record: UserRecord) => UserRecord;

function edit(state: UserState, userId: string | null | undefined, change: Edit): UserState {
  const record = userId ? state.users[userId] : undefined;
  if (!userId || !record) return state;
  return { ...state, users: { ...state.users, [userId]: change(record) } };
}

const editCurrent = (state: UserState, change: Edit) => edit(state, state.currentUserId, change);

const withFreshPicture: Edit = (record) =>
  record.profileImage ? { ...record, profileImage: freshAddress(record.profileImage) } : record;

const VISIBLE_BY_DEFAULT = {
  tiltAvail: true,
  voteVisible: true,
  predictionVisible: true,
  userPostsVisible: true,
  chatVideoVisible: true,
};

/** What an earlier login has left, or the start of a new record, made ready for a login's data. */
function recordBefore(known: UserRecord | undefined, data: UserRecord): UserRecord {
  const defaults = {
    hofIntro: false,
    seenQuizIntro: false,
    liked_counter: 0,
    ...VISIBLE_BY_DEFAULT,
  };
  if (!known) {
    const guardianStatus: GuardianStatus = { state: '', guardianEmail: '' };
    return { userId: data.userId, friends: {}, guardianStatus, ...defaults };
  }
  const missing = Object.entries(defaults).filter(([field]) => !(field in known));
  const record = { ...known, ...Object.fromEntries(missing) };
  if (!record.guardianStatus && data.birthDate && isChild(data.birthDate)) {
    record.guardianStatus = { state: 'not-found', guardianEmail: '' };
  }
  return record;
}

function logIn(state: UserState, data?: UserRecord): UserState {
  if (!data?.userId) return state;
  const record = userData(recordBefore(state.users[data.userId], data), data);
  return {
    currentUserId: data.userId,
    lastUserId: null,
    users: { ...state.users, [data.userId]: withFreshPicture(record) },
  };
}

/** Changes the current record, or the record of one of the current user's friends. */
function editTarget(state: UserState, friendId: string | undefined, change: Edit): UserState {
  if (!friendId || friendId === state.currentUserId) return editCurrent(state, change);
  return editCurrent(state, (user) => {
    const friend = user.friends?.[friendId] ?? ({} as UserRecord);
    return { ...user, friends: { ...user.friends, [friendId]: change(friend) } };
  });
}

function takeFriends(state: UserState, { data, user }: Action<UserRecord[]>): UserState {
  if (!Array.isArray(data)) return state;
  const listed = user ? data.filter((entry) => entry.state === 'FRIENDS') : data;
  const friends = Object.fromEntries(listed.map((entry) => [entry.userId, userData({}, entry)]));
  return editTarget(state, user?.userId, (target) =>
    data.length ? { ...target, friends } : target,
  );
}

function idsOf(text: unknown): number[] {
  const ids = fromJson(text);
  return Array.isArray(ids) ? ids.map(integer) : [];
}

const isFilter = (codes: string[]) => codes.length !== 4 && codes.length !== 0;

export const userReducer = reducerOf(initial, {
  userLoggedIn: logIn,
  userLoggedOut: (state) => ({ ...state, currentUserId: null, lastUserId: null }),
  putUserInNether: (state) => ({ ...state, currentUserId: null, lastUserId: state.currentUserId }),
  reviveUser: (state) =>
    state.currentUserId || !state.lastUserId
      ? state
      : { ...state, currentUserId: state.lastUserId, lastUserId: null },
  setNewTokens: (state, { userId, oldRefreshToken, accessToken, refreshToken }: TokenRecord) =>
    userId && oldRefreshToken && state.users[userId]?.refreshToken === oldRefreshToken
      ? edit(state, userId, (record) => ({ ...record, accessToken, refreshToken }))
      : state,
  profileUpdated: (state, data: object) =>
    editCurrent(state, (record) => {
      const { accessToken, refreshToken } = record;
      return withFreshPicture({ ...userData(record, data), accessToken, refreshToken });
    }),
  updateUserProfile: (state) => editCurrent(state, withFreshPicture),
  updateUserAccount: (state, data: { userId: string; accounts: Account[] }, { email }) =>
    edit(state, data.userId, (record) => ({ ...record, accounts: data.accounts, email })),
  updateJury: (state, { userId, birthDate, jury }: UserRecord) =>
    edit(state, userId, (record) => ({ ...record, birthDate, jury })),
  updateUserTerms: (state, { userId, termsVersion }: UserRecord) =>
    edit(state, userId, (record) => ({ ...record, termsVersion })),
  updateUserKvintoTerms: (state, { userId, termsKvintoVersion }: UserRecord) =>
    edit(state, userId, (record) => ({ ...record, termsKvintoVersion })),
  setGuardianStatus: (state, { userId, status }: { userId: string; status: GuardianStatus }) => {
    // The account client copies the request's tokens into every answer.
    const { accessToken: _a, refreshToken: _r, ...guardianStatus } = status;
    return edit(state, userId, (record) => ({ ...record, guardianStatus }));
  },
  updateGuardianState: (state, data: { userId: string; state: GuardianStatus['state'] }) =>
    edit(state, data.userId, (record) => ({
      ...record,
      guardianStatus: { ...record.guardianStatus, state: data.state },
    })),
  addLikeCount: (state, { userId }: UserRecord) =>
    edit(state, userId, (record) => ({
      ...record,
      liked_counter: (integer(record.liked_counter) || 0) + 1,
    })),
  updateFeedFilter: (state, { user, filter }: { user: UserRecord | null; filter: string[] }) =>
    edit(state, user?.userId, (record) => ({
      ...record,
      feedFilter: isFilter(filter) ? [...filter] : null,
    })),
  updateRank: (state, { userId, rank, score }: { userId: string; rank: number; score: number }) =>
    edit(state, userId, (record) => ({
      ...record,
      lastRank: { ...record.rank },
      rank: rank && score ? { rank, score } : { rank: 1, score: 0 },
    })),
  setSeenHofIntro: (state) => editCurrent(state, (record) => ({ ...record, hofIntro: true })),
  setSeenQuizIntro: (state) => editCurrent(state, (record) => ({ ...record, seenQuizIntro: true })),
  setUserSeenIntro: (state) => editCurrent(state, (record) => ({ ...record, hasSeenIntro: true })),
  friendsReceived: (state, _data, action) => takeFriends(state, action),
  removeFriend: (state, friendId: string) =>
    editCurrent(state, (record) => {
      const { [friendId]: _removed, ...friends } = record.friends ?? {};
      return { ...record, friends };
    }),
  unfollows: (state, data?: { userId?: string; ids?: string }) =>
    editTarget(state, data?.userId, (target) => ({ ...target, feedUnfollowing: idsOf(data?.ids) })),
});
