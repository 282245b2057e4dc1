import { DEFAULTS } from '@/core/settings/defaults';
import { read, type Infer, type Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import {
  palvoOptions,
  readPalvo,
  requestPalvo,
  requestPalvoNoReponse,
  type User,
} from './requestPalvo';

/** The profile service: what people show of themselves, and whom they know. */

type Id = string | number;

const { UAEndPoints } = DEFAULTS;
const CONTEST = 'kvintora';

export const get = <Of extends Shape = Shape>(path: string, user: User, shape?: Of) =>
  readPalvo(path, palvoOptions('GET', user), user, shape);

export const put = (path: string, user: User) =>
  requestPalvo(path, palvoOptions('PUT', user), user);

export const sendDelete = (path: string, user: User, withAnswer = true) =>
  (withAnswer ? requestPalvo : requestPalvoNoReponse)(path, palvoOptions('DELETE', user), user);

export const post = (
  path: string,
  body: unknown,
  user: User,
  method: 'POST' | 'PUT' = 'POST',
  withAnswer = true,
) =>
  (withAnswer ? requestPalvo : requestPalvoNoReponse)(path, palvoOptions(method, user, body), user);

const of = (id: Id, rest: string) => `/users/${encodeURIComponent(id)}/${rest}`;
const friendship = (id: Id) => `${UAEndPoints.friends}/${encodeURIComponent(id)}`;

export { createProfile as putProfile } from './requestPalvo';
export const requestProfile = <Of extends Shape = Shape>(user: User, shape?: Of) =>
  get(UAEndPoints.profile, user, shape);
export const submitUpdateProfile = (fields: object, user: User, withAnswer = false) =>
  post(UAEndPoints.profile, fields, user, 'POST', withAnswer);

/** The profile service lists these fields as rows; here they are the members of a record. */
export function demographicsIn(answer: unknown): Record<string, unknown> {
  const { demographics } = membersOf(answer);
  const rows = Array.isArray(demographics) ? demographics.map(membersOf) : [];
  return Object.fromEntries(rows.map(({ prop, value }) => [prop, value]));
}

export const requestDemographic = <Of extends Shape = Shape>(user: User, shape?: Of) =>
  get(UAEndPoints.demographic, user, shape);
export const submitUpdateDemographic = (body: object, user: User) =>
  post(UAEndPoints.postDemographic, body, user);

export const requestPalvoUser = <Of extends Shape = Shape>(
  user: User,
  ids: Id | Id[],
  shape?: Of,
) =>
  get(
    `/users/profile/search?tavoUserIds=${[ids].flat().map(encodeURIComponent).join(',')}`,
    user,
    shape,
  );
export const requestFriends = <Of extends Shape = Shape>(user: User, shape?: Of) =>
  get(UAEndPoints.friends, user, shape);
export const requestPalvoUserFriends = <Of extends Shape = Shape>(user: User, id: Id, shape?: Of) =>
  get(of(id, 'friends'), user, shape);
export const submitSearchFriends = <Of extends Shape = Shape>(
  text: string,
  user: User,
  shape?: Of,
) => get(`${UAEndPoints.searchFriends}/?q=${encodeURIComponent(text)}`, user, shape);
export const submitAddFriend = (friend: { userId: Id }, user: User) =>
  post(`${friendship(friend.userId)}/request`, {}, user, 'POST', false);

/** Answers a friend request, or ends a friendship. */
export async function submitHandleFriendRequest(
  action: string,
  id: Id,
  user: User,
): Promise<unknown> {
  if (action === 'accept') return post(`${friendship(id)}/accept`, null, user, 'POST', false);
  if (action === 'delete') return sendDelete(friendship(id), user, false);
  throw { type: 'nan' };
}

export const requestAvatar = <Of extends Shape = Shape>(user: User, shape?: Of) =>
  get(UAEndPoints.avatar, user, shape);
export const submitAvatar = <Of extends Shape = Shape>(body: object, user: User, shape?: Of) =>
  readPalvo(UAEndPoints.avatar, palvoOptions('POST', user, body), user, shape);
/** The parts that an avatar can be made of; the settings name the file's whole address. */
export async function requestAvatarList<Of extends Shape = Shape>(
  user: User,
  shape?: Of,
): Promise<Infer<Of>> {
  const address = globalStore.getState().app.settings?.avatarList;
  return address ? get(address, user, shape) : read(shape, {});
}

export const requestAchievementsList = <Of extends Shape = Shape>(user: User, shape?: Of) =>
  get(`${UAEndPoints.userAchievements}/${CONTEST}`, user, shape);
/** @alias */
export const requestUserAchivements = requestAchievementsList;
export const requestFriendsAchivements = <Of extends Shape = Shape>(
  user: User,
  friend: { userId: Id },
  shape?: Of,
) => get(of(friend.userId, `achievements/${CONTEST}`), user, shape);
export const submitUnlockAchievement = <Of extends Shape = Shape>(
  body: object,
  user: User,
  shape?: Of,
) => readPalvo(UAEndPoints.userAchievements, palvoOptions('PUT', user, body), user, shape);
