import {
  demographicsIn,
  submitUpdateDemographic,
  submitUpdateProfile,
} from '@/backend/accounts/profileClient';
import { errorCheck } from '@/backend/errorCheck';
import { convertBoolean } from '@/backend/http/formValues';
import { submitProfileData } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { receivedUser } from '@/backend/user/receivedUser';
import { profileUpdated } from '@/backend/user/userEvents';
import { topicsChosen } from '@/core/contest/appActions';
import { isNetworkFailure } from '@/core/life/whenConnected';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { checkForAchievements } from '@/rewards/state/achievements';
import { handleNotifications } from './handleNotifications';

/** The fields that the profile service stores. */
const PROFILE = ['username', 'firstName', 'lastName', 'color', 'birthYear'] as const;
const DEMOGRAPHICS = ['gender', 'postal_code'] as const;
/** The fields that the contest's own backend stores. */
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

type Field =
  | (typeof PROFILE)[number]
  | (typeof PROFILE_DATA)[number]
  | 'pushTopics'
  | 'tiltAvail'
  | 'chatVideoVisible';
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

/** The failure to show: the service's error code, or the network failure itself. */
const shownFor = (failure: unknown) =>
  isNetworkFailure(failure) ? failure : { type: failureCode(failure) || 'DEFAULT' };

/**
 * Sends each changed field to its service, and stores them when all services have accepted.
 * Resolves with whether they have.
 */
export const updateProfile = (changes: ProfileChanges): Thunk<Promise<boolean | undefined>> =>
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

    const calls: Promise<unknown>[] = [];
    if (!isEmpty(profile)) calls.push(submitUpdateProfile(profile, user));
    if (demographics.length) calls.push(submitUpdateDemographic({ demographics }, user));
    if (!isEmpty(data)) calls.push(submitProfileData({ ...data, udid: getState().app.deviceID }));
    const outcomes = Promise.allSettled(calls);

    if (changes.pushTopics) {
      dispatch(topicsChosen(changes.pushTopics as string));
      await dispatch(handleNotifications());
    }
    // These two are only for this device.
    for (const field of ['tiltAvail', 'chatVideoVisible'] as const) {
      if (changes[field] !== undefined) dispatch(profileUpdated({ [field]: changes[field] }));
    }
    if (!calls.length) return true;

    const settled = await outcomes;
    const failures = settled.flatMap((one) => (one.status === 'rejected' ? [one.reason] : []));
    if (failures.some((failure) => failureCode(failure) === 'USERNAME_ALREADY_TAKEN')) {
      throw { type: 'USERNAME_ALREADY_TAKEN' };
    }
    if (failures.length) {
      await dispatch(errorCheck([shownFor(failures[0]), 'userActions', 'updateProfile']));
      return false;
    }
    const answers = (await Promise.all(calls)).map(fieldsIn);
    dispatch(profileUpdated(Object.assign({}, ...answers, data, profile)));
    void dispatch(checkForAchievements({}, 'profile'));
    return true;
  });
