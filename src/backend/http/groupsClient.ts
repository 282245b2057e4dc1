/*
 * Makes the calls to the groups service as plain JSON through `callJson`. Reading calls are GETs
 * whose caller gives the shape. Changing calls are built by `submit`, or by `submitSigned` where
 * the body must also name the user.
 */
import type { Shape } from '@/core/shapes';
import { callJson } from './http';

const request = <Of extends Shape>(path: string, shape: Of) =>
  callJson('groups', path, { method: 'GET' }, shape);

/** This service wants JSON with the content type of a form. */
const submit =
  (path: string, isSentOnce = false) =>
  <Of extends Shape = Shape>(payload: object, shape?: Of) => {
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    const body = JSON.stringify(payload);
    return callJson('groups', path, { method: 'POST', headers, body, isSentOnce }, shape);
  };

/**
 * `userId` is spread last, so it replaces one that `group` may hold already. An `isSentOnce` left
 * out arrives in `submit` as undefined and becomes false there.
 */
const submitSigned =
  (path: string, isSentOnce?: boolean) =>
  <Of extends Shape = Shape>(group: object, { userId }: { userId: string }, shape?: Of) =>
    submit(path, isSentOnce)({ ...group, userId }, shape);

export const submitCreateGroup = submitSigned('creategroup', true);
export const submitUpdateGroup = submitSigned('updategroup');
export const submitRemoveGroup = submitSigned('deletegroup');
export const submitCreateWatchParty = submit('watchparty', true);
export const submitRemoveWatchParty = submit('watchparty_delete');
export const submitChatAnnouncement = submit('announceinchat');
export const submitSharePrediction = submit('shareinchat', true);

/**
 * The id is encoded, so a slash in it can't add another segment to the path.
 */
export const requestWatchParties = <Of extends Shape>(groupId: string, shape: Of) =>
  request(`watchparty/${encodeURIComponent(groupId)}`, shape);
export const requestCurrentWatchParties = <Of extends Shape>(shape: Of) =>
  request('watchparty/', shape);
export const requestGroupSettings = <Of extends Shape>(shape: Of) =>
  request('groupsettings', shape);
