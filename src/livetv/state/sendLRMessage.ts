import { send } from '@/backend/http/send';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import { DEFAULTS } from '@/core/settings/defaults';
import { checkForAchievements } from '@/rewards/state/achievements';

/**
 * Sends a question in a single call: if only the answer was lost, a second call would send the
 * question twice. Resolves with whether the live blog has accepted the question.
 */
const submitMessage = (streamId: string, { username, accessToken }: UserRecord, text: string) =>
  send(`${DEFAULTS.lr_firebase.api_url}/comment`, {
    method: 'POST',
    headers: {
      'Cache-Control': 'no-cache, no-store, must-revalidate',
      Pragma: 'no-cache',
      Expires: '0',
      'Content-Type': 'application/json',
      'X-Custom-user-agent': 'BrakkoLrKvinto/1.0.0',
      Authorization: `Bearer ${accessToken}`,
    },
    body: JSON.stringify({ streamId, authorName: username, text }),
    isSentOnce: true,
  }).then(
    ({ status }) => status === 200,
    () => false,
  );

/** Sends a question to the live blog. */
export const sendLRMessage = (streamId: string, text: string) =>
  forViewer(async (dispatch, _, user) => {
    const isTaken = await submitMessage(streamId, user, text);
    if (isTaken) void dispatch(checkForAchievements({}, 'chatted_artist'));
    return isTaken;
  });
