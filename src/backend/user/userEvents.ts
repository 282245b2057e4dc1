import { action } from '@/core/store/actions';
import type { Account, GuardianStatus, Rank, UserRecord } from './userRecord';

export interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

export interface TokenRecord extends TokenPair {
  userId?: string;
  oldRefreshToken?: string;
}

export interface Unfollows {
  userId?: string;
  /** JSON text with the ids of the artists and hosts whose posts the user has hidden. */
  ids?: string | null;
}

/** Dispatched with the user's record, as the services send it. */
export const userLoggedIn = action<Partial<UserRecord>>('userLoggedIn');
export const userLoggedOut = action('userLoggedOut');
/** Puts the user in the nether state while the error screen shows. `reviveUser` ends it. */
export const putUserInNether = action('putUserInNether');
export const reviveUser = action('reviveUser');

export const setNewTokens = action<TokenRecord>('setNewTokens');
/** As `setNewTokens`, but for somebody who is still signing in. */
export const setNewTokensTmp = action<TokenRecord>('setNewTokensTmp');

/**
 * Dispatched with some fields of the user's record, as the services send them. Tokens among them
 * are ignored, and so is `jury` if the record has one already.
 */
export const profileUpdated = action<object>('profileUpdated');
export const profilePictureUpdated = action('updateUserProfile');
export const updateUserAccounts = action(
  'updateUserAccount',
  (user: { userId: string; accounts: Account[] }, email: string) => ({ ...user, email }),
);
export const updateJury = action<Pick<UserRecord, 'userId' | 'birthDate' | 'jury'>>('updateJury');
export const updateUserTerms = action(
  'updateUserTerms',
  (userId: string, termsVersion: number) => ({ userId, termsVersion }),
);
export const updateUserKvintoTerms = action(
  'updateUserKvintoTerms',
  (userId: string, termsKvintoVersion: number) => ({ userId, termsKvintoVersion }),
);
export const setGuardianStatus = action<{ userId: string; status: GuardianStatus }>(
  'setGuardianStatus',
);
export const updateGuardianState = action<{ userId: string; state: GuardianStatus['state'] }>(
  'updateGuardianState',
);
export const addLikeCount = action<UserRecord>('addLikeCount');
export const updateFeedFilter = action<{ user: UserRecord | null; filter: string[] }>(
  'updateFeedFilter',
);
export const rankUpdated = action<Rank & { userId: string }>('updateRank');
/** @public The card albums have no intro today. */
export const setSeenHofIntro = action('setSeenHofIntro');
export const setSeenQuizIntro = action('setSeenQuizIntro');
export const setUserSeenIntro = action('setUserSeenIntro');

/**
 * The friends of `user`, who is a friend of the viewer. Without `user`, the viewer's own friends.
 */
export const friendsReceived = action(
  'friendsReceived',
  (list: Pick<UserRecord, 'userId' | 'state'>[], user?: UserRecord) => ({ list, user }),
);
export const removeFriend = action<string>('removeFriend');
export const unfollows = action<Unfollows>('unfollows');
