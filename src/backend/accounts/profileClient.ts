import { DEFAULTS } from '@/core/settings/defaults';
import { globalStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { palvoOptions, requestPalvo, requestPalvoNoReponse, type User } from './requestPalvo';

/** The profile service: what people show of themselves, and whom they know. */

type Id = string | number;

const { UAEndPoints } = DEFAULTS;
const CONTEST = 'kvintora';

export const get = (path: string, user: User) =>
  requestPalvo(path, palvoOptions('GET', user), user);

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
export const requestProfile = (user: User) => get(UAEndPoints.profile, user);
export const submitUpdateProfile = (fields: object, user: User, withAnswer = false) =>
  post(UAEndPoints.profile, fields, user, 'POST', withAnswer);

/** The profile service lists these fields as rows; here they are the members of a record. */
export function demographicsIn(answer: unknown): Record<string, unknown> {
  const { demographics } = membersOf(answer);
  const rows = Array.isArray(demographics) ? demographics.map(membersOf) : [];
  return Object.fromEntries(rows.map(({ prop, value }) => [prop, value]));
}

export const requestDemographic = (user: User) => get(UAEndPoints.demographic, user);
export const submitUpdateDemographic = (body: object, user: User) =>
  post(UAEndPoints.postDemographic, body, user);

export const requestPalvoUser = (user: User, ids: Id | Id[]) =>
  get(`/users/profile/search?tavoUserIds=${[ids].flat().map(encodeURIComponent).join(',')}`, user);
export const requestFriends = (user: User) => get(UAEndPoints.friends, user);
export const requestPalvoUserFriends = (user: User, id: Id) => get(of(id, 'friends'), user);
export const submitSearchFriends = (text: string, user: User) =>
  get(`${UAEndPoints.searchFriends}/?q=${encodeURIComponent(text)}`, user);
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

export const requestAvatar = (user: User) => get(UAEndPoints.avatar, user);
export const submitAvatar = (body: object, user: User) => post(UAEndPoints.avatar, body, user);
/** The parts that an avatar can be made of; the settings name the file's whole address. */
export async function requestAvatarList(user: User): Promise<unknown> {
  const address = globalStore.getState().app.settings?.avatarList;
  return address ? get(address, user) : {};
}

export const requestAchievementsList = (user: User) =>
  get(`${UAEndPoints.userAchievements}/${CONTEST}`, user);
/** @alias */
export const requestUserAchivements = requestAchievementsList;
export const requestFriendsAchivements = (user: User, friend: { userId: Id }) =>
  get(of(friend.userId, `achievements/${CONTEST}`), user);
export const submitUnlockAchievement = (body: object, user: User) =>
  post(UAEndPoints.userAchievements, body, user, 'PUT');
