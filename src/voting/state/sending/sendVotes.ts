import { newestPair } from '@/backend/http/tokenPairs';
import { submitVotes } from '@/backend/http/requests';
import { currentUser, storedUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { MOST_HEARTS } from '@/core/contest/rules';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { failureCode, meaningOf } from '@/core/values/failures';
import { sendGraphQLPost } from '@/feed/state/sendGraphQLPost';
import { oweLogin } from '@/signin/state/session/startLogin';
import { checkVotes, sendVotesSuccess, votesRefused, type VoteRecord } from '../voteActions';
import { nextVotes, noteRefusal, noteSuccess } from './blamedVotes';
import { isCallOut, maySend, noteCall, SILENCE } from './callsOut';
import { stopwatch, votesOfThePast, votesOver } from './lateVotes';
import { noteTaken } from './takenVotes';
import { sendAsVerified } from './sendAsVerified';
import { voteTries } from './voteTries';
import { endWait, tellNotVerified, tellOtherDevice, tellWait } from './votePrompts';
import { votePipeReset } from '../voteActions';

const codeOf = (failure: unknown) => failureCode(failure).toUpperCase();

/** After these failures the same votes would be refused again. */
const FINAL = ['UDID_MISMATCH', 'NOT_VERIFIED', 'VOTING_CLOSED'];

/**
 * Tells the viewer about a failure. `path` is that of the screen on which they were when the votes
 * were sent: some failures matter only on some screens.
 */
const tellFailure =
  (code: string, path: string): Thunk<void> =>
  (dispatch) => {
    const isSigningIn = path.includes('/login') || path.includes('/intro');
    if (code === 'UDID_MISMATCH') dispatch(tellOtherDevice());
    if (code === 'NOT_VERIFIED' && !isSigningIn) dispatch(tellNotVerified());
    if (code === 'TOO_MANY_REQUESTS' || (code === 'INSUFFICIENT_POT' && path.includes('/vote'))) {
      dispatch(tellWait(code));
    }
  };

const tellFriends = (user: UserRecord, votes: VoteRecord[], cid?: number) =>
  votes
    .filter(({ vote, type }) => vote === MOST_HEARTS && type === 'v')
    .forEach(({ entry }) => void sendGraphQLPost(user, 'VOTE', String(entry), cid));

/** Those of the votes that wait still: another call may have settled the others. */
const stillWaiting = ({ votes }: RootState, userId: string, sent: VoteRecord[]) =>
  sent.filter((vote) => votes.votePipe[userId]?.includes(vote));

/** The service may open a vote so many milliseconds later than the phones do. */
const LAG = 15_000;
const refusedFor = stopwatch();

/**
 * The votes because of which a call was refused as too late. The service refuses a call as a whole,
 * even if only one of its votes comes too late. If the vote has just begun on this phone, the
 * service may not have opened it yet: then the list is empty, and the votes are sent again later.
 */
function tooLate(state: RootState, votes: VoteRecord[]): VoteRecord[] {
  const late = votesOfThePast(state, votes);
  if (late.length || !state.app.state.current.voting) return late.length ? late : votes;
  return votes.filter((vote) => refusedFor(vote) >= LAG);
}

/**
 * Those of the votes that will never count. A reason that the app doesn't know may pass, so votes
 * that were refused for it are sent again as long as the service could accept them.
 */
function lostBy(state: RootState, failure: unknown, votes: VoteRecord[]): VoteRecord[] {
  const code = codeOf(failure);
  if (code === 'VOTING_CLOSED') return tooLate(state, votes);
  if (FINAL.includes(code)) return votes;
  return meaningOf(failure) === 'no' ? votesOver(state, votes) : [];
}

/** Votes that the service may have counted, though no answer came. */
const unheard = new WeakSet<VoteRecord>();

/** Sends some of a user's votes. Resolves with whether their other votes can be sent at once. */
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
    const send = (verified: string | null) =>
      submitVotes({ userId, accessToken, udid, votes, verified }, { keepalive: true });
    const noteEnd = noteCall(getState(), userId, votes);
    const secondTry = setTimeout(() => void dispatch(sendVotes()), SILENCE);
    try {
      await dispatch(sendAsVerified(user, send)).finally(() => {
        clearTimeout(secondTry);
        noteEnd();
      });
    } catch (failure) {
      const code = codeOf(failure);
      if (meaningOf(failure) === 'noAnswer') votes.forEach((vote) => unheard.add(vote));
      const waiting = stillWaiting(getState(), userId, votes);
      if (!waiting.length) return true;
      // While another call has no answer yet, don't judge these votes: it may have brought them in
      // time.
      const isJudged = !isCallOut(userId);
      if (isJudged && isStillHere()) dispatch(tellFailure(code, path));
      const lost = isJudged ? lostBy(getState(), failure, waiting) : [];
      if (lost.length) {
        // These votes may count all the same: an earlier try without an answer may have been in
        // time, and the app doesn't know what other reasons mean. Only a login tells which votes
        // count.
        const isUnsure = code === 'VOTING_CLOSED' && lost.some((vote) => unheard.has(vote));
        if ((isUnsure || !FINAL.includes(code)) && isStillHere()) dispatch(oweLogin());
        else dispatch(votesRefused(userId, lost));
        dispatch(sendVotesSuccess(userId, lost));
        dispatch(endWait());
        return true;
      }
      if (isJudged && code === 'VOTING_CLOSED') return false;
      const isRefused = meaningOf(failure) === 'no';
      if (isRefused) noteRefusal(votes);
      voteTries.again(() => void dispatch(sendVotes()));
      // In the background the app may be ended at any time, so send the other songs' votes at once.
      return isRefused && !getState().life.runLife;
    }
    voteTries.succeeded();
    voteTries.cancel();
    dispatch(endWait());
    noteTaken(userId, votes);
    noteSuccess(votes, getState().votes.votePipe[userId] ?? []);
    if (isStillHere()) {
      // The viewer may have hidden their votes during the call.
      const viewer = currentUser(getState());
      const news = stillWaiting(getState(), userId, votes);
      if (viewer?.voteVisible) tellFriends(viewer, news, competitionNr);
      dispatch(checkVotes(userId, votes, competitionNr));
    }
    dispatch(sendVotesSuccess(userId, votes));
    return true;
  };

/**
 * Whether a call would be made in somebody else's name: it has the token of whoever is signed in or
 * is signing in.
 */
function isSomebodyElse(userId: string): boolean {
  const holder = storedUser();
  return !!holder.accessToken && holder.userId !== userId;
}

/**
 * Sends the votes in the viewer's pipe, even if they have signed out meanwhile. After a temporary
 * failure the votes stay there for the next time.
 */
export const sendVotes = (): Thunk => async (dispatch, getState) => {
  const viewer = currentUser(getState());
  if (!viewer) return;
  const { userId, accessToken, refreshToken } = viewer;
  const begun = Date.now();
  while (!isSomebodyElse(userId)) {
    const { user, votes, life } = getState();
    const waiting = nextVotes(votes.votePipe[userId] ?? [], life.runLife ? undefined : begun);
    if (!waiting.length || !maySend(getState(), userId, waiting)) return;
    // After a sign-out the record has no tokens any more.
    const sender = { ...newestPair({ accessToken, refreshToken }), ...user.users[userId] };
    if (!(await dispatch(post(sender, waiting)))) return;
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
