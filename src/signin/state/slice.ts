import { recordReader, userFields, type UserRecord } from '@/backend/user/userRecord';
import type { TokenRecord } from '@/backend/user/userSlice';
import { reducerOf } from '@/core/store/reducerOf';

/** The user being built while a person signs in or registers. */
export interface SignInRecord extends Partial<UserRecord> {
  phone?: string;
  /** The step of the sign-in sheet to show. */
  signInProgress?: number;
  flow?: 'login' | 'register';
  profile?: { color?: string; imageUrl?: string };
  /** Proves that a code is redeemed where it was asked for. */
  secret?: string;
  needTerms?: 0 | 1;
}

export interface SignInState {
  user: SignInRecord;
}

const { shareVidora: _s, feedFilter: _f, ...shared } = userFields;

export const tmpUserData = recordReader({
  phone: {},
  signInProgress: {},
  flow: {},
  profile: {},
  secret: {},
  needTerms: {},
  ...shared,
});

const initial: SignInState = { user: {} };

function without(state: SignInState, field: 'email' | 'phone'): SignInState {
  if (!state.user[field]) return state;
  const { [field]: _removed, ...user } = state.user;
  return { user };
}

function swapTokens(
  { user }: SignInState,
  { accessToken, refreshToken }: TokenRecord,
): SignInState {
  return { user: { ...user, accessToken, refreshToken } };
}

const isRenewalOf = (user: SignInRecord, { oldRefreshToken }: TokenRecord) =>
  !!oldRefreshToken && oldRefreshToken === user.refreshToken;

export const tmpUserReducer = reducerOf(initial, {
  updateUser: (state, fields: object) => ({
    user: tmpUserData(state.user, fields) as SignInRecord,
  }),
  CLEAR: () => initial,
  setStep: (state, signInProgress: number) => ({ user: { ...state.user, signInProgress } }),
  removeEmail: (state) => without(state, 'email'),
  removePhone: (state) => without(state, 'phone'),
  setNewTokensTmp: (state, tokens: TokenRecord) =>
    isRenewalOf(state.user, tokens) ? swapTokens(state, tokens) : state,
  setNewTokens: (state, tokens: TokenRecord) =>
    tokens.userId && tokens.userId === state.user.userId && isRenewalOf(state.user, tokens)
      ? swapTokens(state, tokens)
      : state,
});
