import type { Shape } from '@/core/shapes';
import { callJson } from './http';

const request = <Of extends Shape>(path: string, shape: Of) =>
  callJson('groups', path, { method: 'GET' }, shape);

/** This service wants JSON with the content type of a form. */
const submit =
  (path: string) =>
  <Of extends Shape = Shape>(payload: object, shape?: Of) => {
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    return callJson(
      'groups',
      path,
      { method: 'POST', headers, body: JSON.stringify(payload) },
      shape,
    );
  };

const submitSigned =
  (path: string) =>
  <Of extends Shape = Shape>(group: object, { userId }: { userId: string }, shape?: Of) =>
    submit(path)({ ...group, userId }, shape);

export const submitCreateGroup = submitSigned('creategroup');
export const submitUpdateGroup = submitSigned('updategroup');
export const submitRemoveGroup = submitSigned('deletegroup');
export const submitCreateWatchParty = submit('watchparty');
export const submitRemoveWatchParty = submit('watchparty_delete');
export const submitChatAnnouncement = submit('announceinchat');
export const submitSharePrediction = submit('shareinchat');

export const requestWatchParties = <Of extends Shape>(groupId: string, shape: Of) =>
  request(`watchparty/${encodeURIComponent(groupId)}`, shape);
export const requestCurrentWatchParties = <Of extends Shape>(shape: Of) =>
  request('watchparty/', shape);
export const requestGroupSettings = <Of extends Shape>(shape: Of) =>
  request('groupsettings', shape);
