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

/**
 * After these refusals, the service would refuse the same votes again. After `VOTING_CLOSED`, this
 * is only true of the votes that `tooLate` returns.
 */
const FINAL = ['UDID_MISMATCH', 'NOT_VERIFIED', 'VOTING_CLOSED'];

/** Some failures matter only on some screens. `path` was open when the votes were sent. */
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

/** The answer to another call may have removed some votes from the pipe. */
const stillWaiting = ({ votes }: RootState, userId: string, sent: VoteRecord[]) =>
  sent.filter((vote) => votes.votePipe[userId]?.includes(vote));

/** The service may open the voting up to this many milliseconds later than the phones do. */
const LAG = 15_000;
const refusedFor = stopwatch();

/**
 * The service has refused a call with these votes, because the voting is closed. Returns those that
 * came too late. One late vote is enough for the service to refuse the whole call, so the others
 * may still count.
 */
function tooLate(state: RootState, votes: VoteRecord[]): VoteRecord[] {
  const late = votesOfThePast(state, votes);
  // If the song or the round of some votes is over, only those votes were too late. Otherwise all
  // were, if the voting is closed on this phone too.
  if (late.length || !state.app.state.current.voting) return late.length ? late : votes;
  // The voting is open on this phone. Perhaps the service is only slower to open it, so a vote
  // counts as too late only once it has been refused for `LAG`.
  return votes.filter((vote) => refusedFor(vote) >= LAG);
}

/**
 * Returns the votes that will never count, so that they aren't sent again. After a refusal that
 * isn't in `FINAL`, the service may still accept the votes later. Then only those are lost whose
 * voting has been over for a minute.
 */
function lostBy(state: RootState, failure: unknown, votes: VoteRecord[]): VoteRecord[] {
  const code = codeOf(failure);
  if (code === 'VOTING_CLOSED') return tooLate(state, votes);
  if (FINAL.includes(code)) return votes;
  return meaningOf(failure) === 'no' ? votesOver(state, votes) : [];
}

/** Votes that the service may have counted, though no answer came. */
const unheard = new WeakSet<VoteRecord>();

/**
 * Sends some of a user's votes. Resolves with whether `sendVotes` may go on with their other votes
 * without a pause.
 */
const post =
  (user: UserRecord, votes: VoteRecord[]): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { userId, accessToken } = user;
    const { deviceID: udid, state } = getState().app;
    const { competitionNr } = state.current;
    const path = getHistory().location?.pathname ?? '';
    const season = getState().season.id;
    // Whether the viewer and the season are the same as before the call. In another season, the
    // same ids belong to other songs.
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
      // Another call that has no answer yet may have brought these votes in time. Until it ends,
      // don't decide whether they are lost.
      const isJudged = !isCallOut(userId);
      if (isJudged && isStillHere()) dispatch(tellFailure(code, path));
      const lost = isJudged ? lostBy(getState(), failure, waiting) : [];
      if (lost.length) {
        // In two cases the app can't tell whether these votes count: if an earlier try has had no
        // answer (`isUnsure`), or if the refusal isn't in `FINAL`. Then let the app log in again
        // (`oweLogin`): the answer tells which votes count.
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
      // In the background, the app may be ended at any time. So after a refusal, `sendVotes` goes
      // on at once with the votes that `nextVotes` chooses, and doesn't wait for `voteTries`.
      return isRefused && !getState().life.runLife;
    }
    voteTries.succeeded();
    voteTries.cancel();
    dispatch(endWait());
    noteTaken(userId, votes);
    noteSuccess(votes, getState().votes.votePipe[userId] ?? []);
    if (isStillHere()) {
      // The viewer may have hidden their votes during the call, so look at their record again.
      const viewer = currentUser(getState());
      const news = stillWaiting(getState(), userId, votes);
      if (viewer?.voteVisible) tellFriends(viewer, news, competitionNr);
      dispatch(checkVotes(userId, votes, competitionNr));
    }
    dispatch(sendVotesSuccess(userId, votes));
    return true;
  };

/**
 * Whether somebody else is signed in, or signing in. Every call has their token, so the votes would
 * count as theirs.
 */
function isSomebodyElse(userId: string): boolean {
  const holder = storedUser();
  return !!holder.accessToken && holder.userId !== userId;
}

/**
 * Sends the votes in the viewer's pipe, and goes on with the rest even if the viewer signs out
 * meanwhile. After a temporary failure, the votes stay in the pipe for the next time.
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
    // A sign-out removes the tokens from the viewer's record. Then use the last ones that they had.
    const sender = { ...newestPair({ accessToken, refreshToken }), ...user.users[userId] };
    if (!(await dispatch(post(sender, waiting)))) return;
  }
};

/**
 * Removes all votes of the signed-in user that still wait on this device.
 * @public No screen needs it today.
 */
export const resetVotePipe = (): Thunk => async (dispatch, getState) => {
  const userId = getState().user.currentUserId;
  if (userId) dispatch(votePipeReset({ userId }));
};
