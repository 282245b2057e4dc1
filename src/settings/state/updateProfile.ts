import {
  demographicsIn,
  submitUpdateDemographic,
  submitUpdateProfile,
} from '@/backend/accounts/profileClient';
import { errorCheckFor } from '@/backend/errorCheck';
import { convertBoolean } from '@/backend/http/formValues';
import { submitProfileData } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { receivedUser } from '@/backend/user/receivedUser';
import { withoutStale } from '@/backend/user/withoutStale';
import { profileUpdated } from '@/backend/user/userEvents';
import { topicsChosen } from '@/core/contest/appActions';
import { screenNow, type AskingScreen } from '@/core/life/screenNow';
import { notSaved } from '@/core/notices/notSaved';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { Failure, failureCode, meaningOf, renamed } from '@/core/values/failures';
import { inOrder } from '@/core/values/inOrder';
import { checkForAchievements } from '@/rewards/state/achievements';
import { handleNotifications } from './handleNotifications';

/** The fields that the profile service stores. It gets `DEMOGRAPHICS` in a call of their own. */
const PROFILE = ['username', 'firstName', 'lastName', 'color', 'birthYear'] as const;
const DEMOGRAPHICS = ['gender', 'postal_code'] as const;
/**
 * The fields that the contest's own services store. `gender` and `postal_code` also go to the
 * profile service.
 */
const PROFILE_DATA = [
  'favoriteSong',
  'favoriteThisYear',
  'predictionVisible',
  'voteVisible',
  'userPostsVisible',
  'collecting',
  'gender',
  'postal_code',
  'vidoraScore',
  'shareVidora',
  'profileStyle',
] as const;

/** Settings that no service knows. */
export const OF_THIS_DEVICE = ['tiltAvail', 'chatVideoVisible'] as const;

export type SentField = (typeof PROFILE)[number] | (typeof PROFILE_DATA)[number];
type Field = SentField | 'pushTopics' | (typeof OF_THIS_DEVICE)[number];
export type ProfileChanges = Partial<Record<Field, unknown>>;

const picked = (changes: ProfileChanges, fields: readonly Field[]) =>
  Object.fromEntries(
    fields.filter((field) => field in changes).map((field) => [field, changes[field]]),
  );

const asText = (field: string, value: unknown) =>
  field === 'profileStyle' && typeof value !== 'string'
    ? JSON.stringify(value)
    : convertBoolean(value);

const isEmpty = (record: object) => !Object.keys(record).length;

const fieldsIn = (answer: unknown) => ({
  ...v.tryRead(receivedUser, answer),
  ...demographicsIn(answer),
});

/**
 * Sends each changed field to every service that stores it. A field changes in the app once all of
 * these have accepted it. Resolves with the failures.
 */
export const submitChanges = (changes: ProfileChanges) =>
  forViewer(async (dispatch, getState, user) => {
    const profile = picked(changes, PROFILE);
    const demographics = DEMOGRAPHICS.filter((prop) => changes[prop]).map((prop) => ({
      prop,
      value: changes[prop],
    }));
    const data = Object.fromEntries(
      PROFILE_DATA.filter((field) => changes[field] !== undefined).map((field) => [
        field,
        asText(field, changes[field]),
      ]),
    );

    const calls: [call: Promise<unknown>, sent: object][] = [];
    if (!isEmpty(profile)) calls.push([submitUpdateProfile(profile, user), profile]);
    if (demographics.length) {
      const sent = picked(changes, DEMOGRAPHICS);
      calls.push([submitUpdateDemographic({ demographics }, user), sent]);
    }
    if (!isEmpty(data))
      calls.push([submitProfileData({ ...data, udid: getState().app.deviceID }), data]);
    if (!calls.length) return [];

    const settled = await Promise.allSettled(
      calls.map(([call]) => withoutStale(call.then(fieldsIn))),
    );
    const failures = settled.flatMap((one) => (one.status === 'rejected' ? [one.reason] : []));
    const answers = settled.map((one) => (one.status === 'fulfilled' ? one.value : {}));
    const accepted = Object.assign({}, ...answers, ...calls.map(([, sent]) => sent));
    for (const [at, [, sent]] of calls.entries()) {
      if (settled[at].status === 'rejected') for (const field in sent) delete accepted[field];
    }
    if (!isEmpty(accepted)) dispatch(profileUpdated(accepted));
    if (!failures.length) void dispatch(checkForAchievements({}, 'profile'));
    return failures;
  });

export const isTaken = (failure: unknown) => failureCode(failure) === 'USERNAME_ALREADY_TAKEN';

/**
 * Tells the viewer why a change has failed. If no answer has come, it shows nothing, and resolves
 * with false.
 */
export const tellProfileFailure = (failure: unknown, screen: AskingScreen) =>
  errorCheckFor(screen, [
    meaningOf(failure) === 'noAnswer'
      ? failure
      : renamed(failure, failureCode(failure) || 'DEFAULT'),
    'userActions',
    'updateProfile',
  ]);

const submitInOrder = inOrder();

/**
 * Changes settings, some of them only on this device. If `submitChanges` reports a failure, this
 * tells the viewer, and resolves with false. But if the username is taken, it rejects.
 */
export const updateProfile = (changes: ProfileChanges): Thunk<Promise<boolean | undefined>> =>
  forViewer(async (dispatch) => {
    const screen = screenNow();
    const outcome = submitInOrder(() => dispatch(submitChanges(changes)));
    if (changes.pushTopics) {
      dispatch(topicsChosen(changes.pushTopics as string));
      await dispatch(handleNotifications());
    }
    for (const field of OF_THIS_DEVICE) {
      if (changes[field] !== undefined) dispatch(profileUpdated({ [field]: changes[field] }));
    }
    const failures = (await outcome) ?? [];
    if (failures.some(isTaken)) throw new Failure({ type: 'USERNAME_ALREADY_TAKEN' });
    const isShown = !failures.length || (await dispatch(tellProfileFailure(failures[0], screen)));
    if (!isShown) dispatch(notSaved());
    return !failures.length;
  });
