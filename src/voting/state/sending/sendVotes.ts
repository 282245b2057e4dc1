import { errorCheck } from '@/backend/errorCheck';
import { submitVotes } from '@/backend/http/requests';
import { currentUser, storedUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { MOST_HEARTS } from '@/core/contest/contestState';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { sendGraphQLPost } from '@/feed/state/sendGraphQLPost';
import { checkVotes, sendVotesSuccess, type VoteRecord } from '../voteActions';
import { noteTaken } from './takenVotes';
import { verifiedAccount } from './verifiedAccount';
import { tellNotVerified, tellOtherDevice } from './votePrompts';
import { votePipeReset } from '../voteActions';

/** Failures after which the same votes would only be refused again. */
const FINAL = ['UDID_MISMATCH', 'NOT_VERIFIED', 'VOTING_CLOSED'];

/** What the viewer is told, which depends on where they were when the votes left. */
const tellFailure =
  (code: string, path: string): Thunk<void> =>
  (dispatch) => {
    const isSigningIn = path.includes('/login') || path.includes('/intro');
    if (code === 'UDID_MISMATCH') dispatch(tellOtherDevice());
    if (code === 'NOT_VERIFIED' && !isSigningIn) dispatch(tellNotVerified());
    if (code === 'TOO_MANY_REQUESTS' || (code === 'INSUFFICIENT_POT' && path.includes('/vote'))) {
      void dispatch(errorCheck([code, 'votesActions', 'sendVotes']));
    }
  };

const tellFriends = (user: UserRecord, votes: VoteRecord[], cid?: number) =>
  votes
    .filter(({ vote, type }) => vote === MOST_HEARTS && type === 'v')
    .forEach(({ entry }) => void sendGraphQLPost(user, 'VOTE', String(entry), cid));

/** Posts the pipe of a user; resolves with whether the service is done with these votes. */
const post =
  (user: UserRecord, votes: VoteRecord[]): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { userId, accessToken } = user;
    const { deviceID: udid, state } = getState().app;
    const { competitionNr } = state.current;
    const path = getHistory().location?.pathname ?? '';
    const isStillHere = () => currentUser(getState())?.userId === userId;
    const payload = { userId, accessToken, udid, votes, verified: verifiedAccount(user) };
    try {
      await submitVotes(payload, { keepalive: true });
    } catch (failure) {
      const code = failureCode(failure).toUpperCase();
      if (isStillHere()) dispatch(tellFailure(code, path));
      return FINAL.includes(code);
    }
    noteTaken(userId, votes);
    if (!isStillHere()) return true;
    if (user.voteVisible) tellFriends(user, votes, competitionNr);
    dispatch(checkVotes(userId, votes, competitionNr));
    return true;
  };

/** Calls carry the token of whoever is signed in, or is signing in: it must be nobody else's. */
function isSomebodyElse(userId: string): boolean {
  const holder = storedUser();
  return !!holder.accessToken && holder.userId !== userId;
}

/** In memory only: an app that is ended in mid-call must be able to send again. */
const sending = new Set<string>();

/**
 * Sends what waits in the viewer's pipe, one call at a time, also after they have signed out.
 * Whatever fails for the moment stays there for the next time.
 */
export const sendVotes = (): Thunk => async (dispatch, getState) => {
  const userId = currentUser(getState())?.userId;
  if (!userId || sending.has(userId)) return;
  sending.add(userId);
  try {
    while (!isSomebodyElse(userId)) {
      const { user, votes } = getState();
      const waiting = votes.votePipe[userId] ?? [];
      if (!waiting.length || !(await dispatch(post(user.users[userId], waiting)))) return;
      dispatch(sendVotesSuccess(userId, waiting));
    }
  } finally {
    sending.delete(userId);
  }
};

/**
 * Drops whatever the signed-in user's device has not sent yet.
 * @public No screen needs it today.
 */
export const resetVotePipe = (): Thunk => async (dispatch, getState) => {
  const userId = getState().user.currentUserId;
  if (userId) dispatch(votePipeReset({ userId }));
};
