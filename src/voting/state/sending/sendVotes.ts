import { tellOnce } from '@/backend/errorCheck';
import { newestPair } from '@/backend/http/renewal';
import { submitVotes } from '@/backend/http/requests';
import { currentUser, storedUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { MOST_HEARTS } from '@/core/contest/rules';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { sendGraphQLPost } from '@/feed/state/sendGraphQLPost';
import { checkVotes, sendVotesSuccess, votesRefused, type VoteRecord } from '../voteActions';
import { noteTaken } from './takenVotes';
import { verifiedAccount } from './verifiedAccount';
import { endsSoon, votePauses } from './votePauses';
import { tellNotVerified, tellOtherDevice } from './votePrompts';
import { votePipeReset } from '../voteActions';

/** After these failures the same votes would be refused again. */
const FINAL = ['UDID_MISMATCH', 'NOT_VERIFIED', 'VOTING_CLOSED'];

/**
 * In a vote's last minute, the limits of the calls by turns. A lost call may hang, and one call at a
 * time is sent, so there must be time for another. But when everybody votes, an answer may take long.
 */
const LAST_LIMITS = [8000, 15_000];
let lastCalls = 0;

/** Tells the viewer. How depends on the screen on which they were when the votes were sent. */
const tellFailure =
  (code: string, path: string): Thunk<void> =>
  (dispatch) => {
    const isSigningIn = path.includes('/login') || path.includes('/intro');
    if (code === 'UDID_MISMATCH') dispatch(tellOtherDevice());
    if (code === 'NOT_VERIFIED' && !isSigningIn) dispatch(tellNotVerified());
    if (code === 'TOO_MANY_REQUESTS' || (code === 'INSUFFICIENT_POT' && path.includes('/vote'))) {
      void dispatch(tellOnce([code, 'votesActions', 'sendVotes'], true));
    }
  };

const tellFriends = (user: UserRecord, votes: VoteRecord[], cid?: number) =>
  votes
    .filter(({ vote, type }) => vote === MOST_HEARTS && type === 'v')
    .forEach(({ entry }) => void sendGraphQLPost(user, 'VOTE', String(entry), cid));

/** Sends a user's pipe. Resolves with whether these votes can be removed. */
const post =
  (user: UserRecord, votes: VoteRecord[]): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { userId, accessToken } = user;
    const { deviceID: udid, state } = getState().app;
    const { competitionNr } = state.current;
    const path = getHistory().location?.pathname ?? '';
    const season = getState().season.id;
    // In another season, other songs have the same ids.
    const isStillHere = () =>
      currentUser(getState())?.userId === userId && getState().season.id === season;
    const payload = { userId, accessToken, udid, votes, verified: verifiedAccount(user) };
    try {
      const limit = endsSoon(getState()) ? LAST_LIMITS[lastCalls++ % 2] : undefined;
      await submitVotes(payload, { keepalive: true, limit });
    } catch (failure) {
      const code = failureCode(failure).toUpperCase();
      if (isStillHere()) dispatch(tellFailure(code, path));
      if (FINAL.includes(code)) {
        dispatch(votesRefused(userId, votes));
        return true;
      }
      votePauses.again(() => void dispatch(sendVotes()));
      return false;
    }
    votePauses.succeeded();
    votePauses.cancel();
    noteTaken(userId, votes);
    if (!isStillHere()) return true;
    // They may have hidden their votes during the call.
    const viewer = currentUser(getState());
    if (viewer?.voteVisible) tellFriends(viewer, votes, competitionNr);
    dispatch(checkVotes(userId, votes, competitionNr));
    return true;
  };

/**
 * A call has the token of whoever is signed in or is signing in, so that must be the same viewer.
 */
function isSomebodyElse(userId: string): boolean {
  const holder = storedUser();
  return !!holder.accessToken && holder.userId !== userId;
}

/** Not stored: if the app ends during a call, it must be able to send the votes again. */
const sending = new Set<string>();

/**
 * Sends the votes in the viewer's pipe, one call at a time, even if they have signed out meanwhile.
 * After a temporary failure the votes stay there for the next time.
 */
export const sendVotes = (): Thunk => async (dispatch, getState) => {
  const viewer = currentUser(getState());
  if (!viewer || sending.has(viewer.userId)) return;
  const { userId, accessToken, refreshToken } = viewer;
  sending.add(userId);
  try {
    while (!isSomebodyElse(userId)) {
      const { user, votes } = getState();
      const waiting = votes.votePipe[userId] ?? [];
      // After a sign-out the record has no tokens any more.
      const sender = { ...newestPair({ accessToken, refreshToken }), ...user.users[userId] };
      if (!waiting.length || !(await dispatch(post(sender, waiting)))) return;
      dispatch(sendVotesSuccess(userId, waiting));
    }
  } finally {
    sending.delete(userId);
  }
};

/**
 * Removes all votes of the signed-in user that haven't been sent yet.
 * @public No screen needs it today.
 */
export const resetVotePipe = (): Thunk => async (dispatch, getState) => {
  const userId = getState().user.currentUserId;
  if (userId) dispatch(votePipeReset({ userId }));
};
