import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { Failure, failureCode, membersOf } from '@/core/values/failures';
import { receivedUser } from '../user/receivedUser';
import type { UserRecord } from '../user/userRecord';
import { bearerOf, callService } from './callService';

/** The profile service: what people show of themselves, and their friends. */

type Id = string | number;
type User = Partial<UserRecord>;

const { UAEndPoints } = DEFAULTS;
const CONTEST = 'kvintora';

const using =
  (method: 'GET' | 'POST' | 'PUT' | 'DELETE') =>
  async <Of extends v.Shape = v.Shape>(
    path: string,
    user: User,
    shape?: Of,
    body?: unknown,
  ): Promise<v.Infer<Of>> => {
    const headers = {
      'Content-Type': 'application/json',
      'X-Tavo-Client': DEFAULTS.tavoClientID,
      Authorization: bearerOf(user),
    };
    const options = { method, headers, body: JSON.stringify(body) };
    const call = () => callService('palvo', path, options);
    const answer = await call().catch(async (failure) => {
      if (failureCode(failure) !== 'NOT_FOUND') throw failure;
      // Perhaps the user has no profile yet, so make one. If that fails, go on: another call may
      // have made it already.
      const profile = { method: 'PUT', headers };
      await callService('palvo', UAEndPoints.profile, profile).catch(() => undefined);
      return call();
    });
    return v.read(shape, answer);
  };

export const get = using('GET');
export const post = using('POST');
export const put = using('PUT');
export const sendDelete = using('DELETE');

const of = (id: Id, rest: string) => `/users/${encodeURIComponent(id)}/${rest}`;
const friendship = (id: Id) => `${UAEndPoints.friends}/${encodeURIComponent(id)}`;

const getter =
  (path: string) =>
  <Of extends v.Shape = v.Shape>(user: User, shape?: Of) =>
    get(path, user, shape);
const sender =
  (path: string, send = post) =>
  <Of extends v.Shape = v.Shape>(body: object, user: User, shape?: Of) =>
    send(path, user, shape, body);

/** The fields that the service has stored after a change. Empty if its answer doesn't list them. */
const saved = v.fallback(receivedUser, {});
const change = (path: string) => (fields: object, user: User) => post(path, user, saved, fields);

export const putProfile = <Of extends v.Shape = v.Shape>(user: User, shape?: Of) =>
  put(UAEndPoints.profile, user, shape);
export const requestProfile = getter(UAEndPoints.profile);
export const submitUpdateProfile = change(UAEndPoints.profile);

/** Makes one record of the names and values that the service sends as a list. */
export function demographicsIn(answer: unknown): Record<string, unknown> {
  const { demographics } = membersOf(answer);
  const rows = Array.isArray(demographics) ? demographics.map(membersOf) : [];
  return Object.fromEntries(rows.map(({ prop, value }) => [prop, value]));
}

export const requestDemographic = getter(UAEndPoints.demographic);
export const submitUpdateDemographic = change(UAEndPoints.postDemographic);

export const requestPalvoUser = <Of extends v.Shape = v.Shape>(
  user: User,
  ids: Id | Id[],
  shape?: Of,
) =>
  get(
    `/users/profile/search?tavoUserIds=${[ids].flat().map(encodeURIComponent).join(',')}`,
    user,
    shape,
  );
export const requestFriends = getter(UAEndPoints.friends);
export const requestPalvoUserFriends = <Of extends v.Shape = v.Shape>(
  user: User,
  id: Id,
  shape?: Of,
) => get(of(id, 'friends'), user, shape);
export const submitSearchFriends = <Of extends v.Shape = v.Shape>(
  text: string,
  user: User,
  shape?: Of,
) => get(`${UAEndPoints.searchFriends}/?q=${encodeURIComponent(text)}`, user, shape);
export const submitAddFriend = (friend: { userId: Id }, user: User) =>
  post(`${friendship(friend.userId)}/request`, user, undefined, {});

/** Answers a friend request, or ends a friendship. */
export async function submitHandleFriendRequest(
  action: string,
  id: Id,
  user: User,
): Promise<unknown> {
  if (action === 'accept') return post(`${friendship(id)}/accept`, user, undefined, null);
  if (action === 'delete') return sendDelete(friendship(id), user);
  throw new Failure({ type: 'nan' });
}

export const requestAvatar = getter(UAEndPoints.avatar);
export const submitAvatar = sender(UAEndPoints.avatar);
/** Reads the file that lists the parts of an avatar. */
export async function requestAvatarList<Of extends v.Shape = v.Shape>(
  user: User,
  shape?: Of,
): Promise<v.Infer<Of>> {
  const address = globalStore.getState().app.settings?.avatarList;
  return address ? get(address, user, shape) : v.read(shape, {});
}

export const requestAchievementsList = getter(`${UAEndPoints.userAchievements}/${CONTEST}`);
/** @alias The same call: its answer lists all trophies, and says which ones the viewer has. */
export const requestUserAchivements = requestAchievementsList;
export const requestFriendsAchivements = <Of extends v.Shape = v.Shape>(
  user: User,
  friend: { userId: Id },
  shape?: Of,
) => get(of(friend.userId, `achievements/${CONTEST}`), user, shape);
export const submitUnlockAchievement = sender(UAEndPoints.userAchievements, put);
