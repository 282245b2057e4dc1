import { RESET_ALL } from '@/core/store/actions';
import type { Account, GuardianStatus, Rank, UserRecord } from './userRecord';
import type { TokenRecord } from './userSlice';

export { RESET_ALL };
export const USER_LOGGED_IN = 'userLoggedIn';
export const USER_LOGGED_OUT = 'userLoggedOut';
export const USER_PUT_IN_NETHER = 'putUserInNether';
export const REVIVE_USER = 'reviveUser';
export const UPDATE_TOKENS = 'setNewTokens';
export const PROFILE_UPDATED = 'profileUpdated';
export const UPDATE_PROFILE_PICTURE = 'updateUserProfile';
export const UPDATE_USER_ACCOUNTS = 'updateUserAccount';
export const UPDATE_JURY = 'updateJury';
export const UPDATE_USER_TERMS = 'updateUserTerms';
export const UPDATE_USER_TERMS_KVINTO = 'updateUserKvintoTerms';
export const SET_GUARDIAN_STATUS = 'setGuardianStatus';
export const UPDATE_GUARDIAN_STATE = 'updateGuardianState';
export const APPEND_LIKE_COUNTER = 'addLikeCount';
export const UPDATE_USER_FEEDFILTER = 'updateFeedFilter';
export const UPDATE_RANK = 'updateRank';
export const SET_SEEN_HOFINTRO = 'setSeenHofIntro';
export const SET_USER_SEEN_QUIZ_INTRO = 'setSeenQuizIntro';
export const SET_USER_SEEN_INTRO = 'setUserSeenIntro';

export const userLoggedIn = (data: object) => ({ type: USER_LOGGED_IN, data });
export const userLoggedOut = () => ({ type: USER_LOGGED_OUT });
/** Sets the user aside while the error screen shows; `reviveUser` brings them back. */
export const putUserInNether = () => ({ type: USER_PUT_IN_NETHER });
export const reviveUser = () => ({ type: REVIVE_USER });
export const setNewTokens = (data: TokenRecord) => ({ type: UPDATE_TOKENS, data });
/** Takes any fields in the shape of the services, tokens excepted. */
export const profileUpdated = (data: object) => ({ type: PROFILE_UPDATED, data });
export const updateUserAccounts = (
  data: { userId: string; accounts: Account[] },
  email: string,
) => ({ type: UPDATE_USER_ACCOUNTS, data, email });
export const updateJury = (data: { userId: string; birthDate: number | string; jury: number }) => ({
  type: UPDATE_JURY,
  data,
});
export const updateUserTerms = (userId: string, termsVersion: number) => ({
  type: UPDATE_USER_TERMS,
  data: { userId, termsVersion },
});
export const updateUserKvintoTerms = (userId: string, termsKvintoVersion: number) => ({
  type: UPDATE_USER_TERMS_KVINTO,
  data: { userId, termsKvintoVersion },
});
export const setGuardianStatus = (data: { userId: string; status: GuardianStatus }) => ({
  type: SET_GUARDIAN_STATUS,
  data,
});
export const updateGuardianState = (data: { userId: string; state: GuardianStatus['state'] }) => ({
  type: UPDATE_GUARDIAN_STATE,
  data,
});
export const addLikeCount = (data: UserRecord) => ({ type: APPEND_LIKE_COUNTER, data });
export const updateFeedFilter = (data: { user: UserRecord | null; filter: string[] }) => ({
  type: UPDATE_USER_FEEDFILTER,
  data,
});
export const rankUpdated = (data: Rank & { userId: string }) => ({ type: UPDATE_RANK, data });
export const setSeenHofIntro = () => ({ type: SET_SEEN_HOFINTRO });
export const setSeenQuizIntro = () => ({ type: SET_USER_SEEN_QUIZ_INTRO });
export const setUserSeenIntro = () => ({ type: SET_USER_SEEN_INTRO });
/** Sent to every slice when a user signs out. */
export const resetAll = () => ({ type: RESET_ALL });
