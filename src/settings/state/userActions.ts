import {
  submitChangeEmail,
  submitConfirmEmailValidation,
  submitValidateUserEmail,
} from '@/backend/accounts/accountClient';
import { readAccounts } from '@/backend/accounts/readAccounts';
import { errorCheckFor, tellOnce } from '@/backend/errorCheck';
import { handedDown } from '@/backend/handedDown';
import { submitBirthYear, submitCheckJuryLock, submitProfileData } from '@/backend/http/requests';
import { changeBegun, changeConfirmed } from '@/backend/unfinished/unfinishedSlice';
import { currentUser, viewerId } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import {
  profilePictureUpdated,
  profileUpdated,
  setNewTokens,
  updateJury,
  updateUserAccounts,
  type TokenRecord,
} from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { juryNumber } from '@/core/contest/juries';
import { onCheckJuryLock } from '@/core/life/lifeActions';
import { screenNow } from '@/core/life/screenNow';
import { createDuty } from '@/core/life/tries';
import { notSaved } from '@/core/notices/notSaved';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { failureCode, meaningOf, renamed } from '@/core/values/failures';
import { preloadPicture } from '@/device/screen/preloadPicture';
import { checkForAchievements } from '@/rewards/state/achievements';
import { startLogin } from '@/signin/state/session/startLogin';

/** The same failure with a more exact code, if `names` has one. */
const exactly = (failure: unknown, names: Record<string, string>) =>
  renamed(failure, names[failureCode(failure)] ?? failureCode(failure));

/** Saves in the background how much of the introduction the user has seen. */
export const updateOnboarding =
  (onboarding: number): Thunk =>
  async (dispatch, getState) => {
    const save = forViewer(async (ownDispatch) => {
      await submitProfileData({ onboarding, udid: getState().app.deviceID });
      ownDispatch(profileUpdated({ onboarding }));
    });
    dispatch(save).catch(() => undefined);
  };

/**
 * The service sends a code to the new address, and changes the address only when the viewer has
 * typed the code.
 */
export const changeUserEmail = (email: string) =>
  forViewer(async (dispatch, _getState, user) => {
    const screen = screenNow();
    try {
      await submitChangeEmail({ email }, user);
    } catch (error) {
      const failure = exactly(error, {
        TOO_MANY_REQUESTS: 'EMAIL_TOO_MANY_REQUESTS',
        EMAIL_ALREADY_EXISTS: 'EMAIL_ALREADY_EXISTS_CHANGE',
      });
      void dispatch(errorCheckFor(screen, [failure, 'userActions', 'changeUserEmail']));
      throw failure;
    }
  });

/**
 * While the app doesn't know whether the e-mail address has changed, the device keeps a note under
 * this name.
 */
const CODE = 'code for an address';
let isConfirming = false;

/** Reads and stores the account's confirmed e-mail address, and removes the note (`CODE`). */
const readAddress = forViewer(async (dispatch, _getState, user) => {
  const { userId } = user;
  const accounts = await dispatch(readAccounts(user));
  dispatch(changeConfirmed({ userId, name: CODE }));
  return accounts.find(({ type, verified }) => type === 'email' && verified)?.value;
});

const unsureAddress = createDuty(async () => {
  const { dispatch, getState } = globalStore;
  const isUnsure = !!getState().unfinished.begun[viewerId(getState())]?.[CODE];
  if (isUnsure && !isConfirming) await dispatch(readAddress);
  return true;
});

/**
 * Without this, the settings could go on showing the old address. If the viewer later signed in
 * with it, they would get a second account. Called whenever the services seem to be within reach.
 */
export const readUnsureAddress = (): Thunk => unsureAddress.run;

const areSame = (one = '', other = '') => one.toLowerCase() === other.toLowerCase();

/**
 * The service accepts a code only once. So if its answer was lost, it refuses the next try,
 * although the address has changed. After a failure, this therefore reads the account's address.
 * `address` is the new address, or empty if the app no longer knows it, as after a restart.
 */
const redeemCode = (address: string, code: string) =>
  forViewer(async (dispatch, _getState, user) => {
    const { userId } = user;
    // If the app is closed during the call, this note makes it ask for the address at the next
    // start.
    dispatch(changeBegun({ userId, name: CODE }, null));
    await handedDown.dispatchKept();
    try {
      await submitConfirmEmailValidation({ code }, user);
    } catch (failure) {
      const found = await dispatch(readAddress);
      const isTaken = address ? areSame(found, address) : !!found && !areSame(found, user.email);
      if (!isTaken) throw failure;
      return;
    }
    // After a restart, only the account service knows the new address. If it can't be read now,
    // `readUnsureAddress` reads it later.
    if (!address) return void (await dispatch(readAddress).catch(() => undefined));
    const known = user.accounts ?? [];
    // The account may have listed the new address beside the old one, so keep only one.
    const first = known.findIndex(({ type }) => type === 'email');
    const accounts = known
      .filter(({ type }, place) => type !== 'email' || place === first)
      .map((account, place) =>
        place === first ? { ...account, value: address, verified: true } : account,
      );
    // Somebody who signs in with Google may have no e-mail address in the list yet. So add the new
    // one, or the settings would say that it isn't verified.
    if (!accounts.some(({ type }) => type === 'email')) {
      accounts.push({ type: 'email', value: address, verified: true });
    }
    dispatch(updateUserAccounts({ userId, accounts }, address));
    dispatch(changeConfirmed({ userId, name: CODE }));
  });

/** If this device no longer knows the new address, the code is enough. */
export const confirmValidation = (email: string | false | undefined, code: string) =>
  forViewer(async (dispatch) => {
    const screen = screenNow();
    isConfirming = true;
    try {
      await dispatch(redeemCode(email || '', code));
    } catch (error) {
      const failure = exactly(error, {
        EMAIL_VERIFICATION_ERROR: 'EMAIL_VERIFICATION_ERROR_CHANGE',
      });
      void dispatch(errorCheckFor(screen, [failure, 'userActions', 'confirmValidation']));
      throw failure;
    } finally {
      isConfirming = false;
    }
    void dispatch(checkForAchievements({}, 'validated_email'));
  });

/** @public Asks the user again, by mail, to confirm their address. No screen offers that today. */
export const sendValidationLink = (): Thunk => async (_dispatch, getState) => {
  const user: Partial<UserRecord> = currentUser(getState()) ?? {};
  await submitValidateUserEmail({ email: user.email }, user);
};

const juryLockAnswer = v.object({
  juryLock: v.fallback(v.pipe(v.unknown(), v.transform(Boolean)), false),
});

/** Reads whether the user may still choose another viewer group, which is possible only once. */
export const checkJuryGroupLock = () =>
  forViewer(async (dispatch, _getState, { refreshToken: _kept, ...user }) => {
    try {
      dispatch(onCheckJuryLock(await submitCheckJuryLock(user, juryLockAnswer)));
    } catch (failure) {
      // Tell the viewer only of a refusal. After any other failure, the open screen asks again by
      // itself.
      if (meaningOf(failure) === 'no')
        await dispatch(tellOnce([failure, 'userActions', 'checkJuryGroupLock']));
    }
  });

const newGroup = v.fallback(
  v.object({ birthDate: v.maybe(v.numberOrText), jury: v.maybe(v.numeric) }),
  {},
);

/**
 * Moves the user to the viewer group of another birth year, which the service allows only once.
 * `birthYear`, which decides whether somebody is a child, stays as it is.
 */
export const changeBirthDate = (birthDate: number) =>
  forViewer(async (dispatch, getState, { refreshToken: _kept, ...user }) => {
    const screen = screenNow();
    try {
      const answer = await submitBirthYear({ ...user, birthDate }, newGroup);
      dispatch(onCheckJuryLock({ juryLock: true }));
      const { birthDate: year = birthDate, jury = juryNumber(year) } = answer;
      dispatch(updateJury({ userId: user.userId, birthDate: year, jury }));
    } catch (failure) {
      await dispatch(checkJuryGroupLock());
      const { isLocked } = getState().life.juryLock;
      // The viewer group may have changed although the call failed. Only a login tells, so log in
      // again. If the login fails too, the main loop repeats it later.
      if (isLocked || meaningOf(failure) !== 'no') await dispatch(startLogin());
      if (Number(currentUser(getState())?.birthDate) === birthDate)
        dispatch(onCheckJuryLock({ juryLock: true }));
      else if (!isLocked) {
        const isTold = await dispatch(
          errorCheckFor(screen, [failure, 'userActions', 'changeBirthDate']),
        );
        if (!isTold) dispatch(notSaved());
      }
    }
  });

/**
 * Stores renewed tokens, and returns the user's record with them.
 * @public Nothing calls this today, because the renewal of tokens stores them by itself.
 */
export const newTokens =
  (tokens: TokenRecord): Thunk<Promise<UserRecord | null>> =>
  async (dispatch, getState) => {
    dispatch(setNewTokens(tokens));
    return currentUser(getState());
  };

/** Loads the viewer's profile picture again: it may have changed although its address hasn't. */
export const updateProfilePicture = (): Thunk => async (dispatch, getState) => {
  dispatch(profilePictureUpdated());
  preloadPicture(currentUser(getState())?.profileImage);
};
