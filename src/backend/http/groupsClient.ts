import { addressOf } from './http';
import { refreshFetch } from './refreshFetch';

/** The groups service takes JSON under a form's content type. Every failure is `false`. */
async function postToGroups(path: string, payload: object) {
  const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
  const options = { method: 'POST', headers, body: JSON.stringify(payload) };
  try {
    return await refreshFetch('fetchWithToken', { url: addressOf('groups', path), options });
  } catch {
    return false;
  }
}

export const submitSharePrediction = (share: object) => postToGroups('shareinchat', share);
