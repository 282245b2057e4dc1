/*
 * Holds the record of the person who is signing in, apart from the signed-in user. Field updates
 * pass through `tmpUserData`, while the other actions replace or drop single fields or start again
 * from the empty record. Renewed tokens are taken over only if they descend from the pair held
 * here.
 */
import { setNewTokens, setNewTokensTmp, type TokenRecord } from '@/backend/user/userEvents';
import { recordReader, userFields } from '@/backend/user/userRecord';
import { reducerOf } from '@/core/store/reducerOf';
import {
  removeEmail,
  removePhone,
  setStep,
  tmpCleanup,
  updateUser,
  type SignInRecord,
} from './tmpUserActions';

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
  secretAt: {},
  needTerms: {},
  triedCode: {},
  ...shared,
});

const initial: SignInState = { user: {} };

function without(state: SignInState, field: 'email' | 'phone'): SignInState {
  // Returning the same object tells the store's readers that nothing has changed.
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

/**
 * A late renewal of an older pair must not overwrite newer tokens. If the record holds refresh
 * token B, a pair that replaces A is ignored. Without an old token nothing matches, even if the
 * record has none either.
 */
const isRenewalOf = (user: SignInRecord, { oldRefreshToken }: TokenRecord) =>
  !!oldRefreshToken && oldRefreshToken === user.refreshToken;

export const tmpUserReducer = reducerOf(initial)
  .on(updateUser, (state, fields) => ({
    user: tmpUserData(state.user, fields) as SignInRecord,
  }))
  .on(tmpCleanup, () => initial)
  .on(setStep, (state, signInProgress) => ({ user: { ...state.user, signInProgress } }))
  .on(removeEmail, (state) => without(state, 'email'))
  .on(removePhone, (state) => without(state, 'phone'))
  .on(setNewTokensTmp, (state, tokens) =>
    isRenewalOf(state.user, tokens) ? swapTokens(state, tokens) : state,
  )
  .on(setNewTokens, (state, tokens) =>
    tokens.userId && tokens.userId === state.user.userId && isRenewalOf(state.user, tokens)
      ? swapTokens(state, tokens)
      : state,
  );

declare module '@/core/store/RootState' {
  interface RootState {
    tmpUser: SignInState;
  }
}
