import { currentUser } from '@/backend/user/currentUser';
import { lookForTrades } from '@/cards/state/getCardTrades';
import { setNextStateAsCurrent } from '@/core/contest/appActions';
import { serverTime } from '@/core/contest/serverTime';
import { healthOf } from '@/core/life/health';
import { createDuty } from '@/core/life/tries';
import { DEFAULTS } from '@/core/settings/defaults';
import type { AppStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { getFriends } from '@/friends/state/getFriends';
import { sendWaitingMessages } from '@/groups/state/chat/ownMessages';
import { sendWaitingPredictions } from '@/predictions/state/saveLocalPrediction';
import { sendWaitingAnswers } from '@/quiz/state/answerQueue';
import { checkForAchievements, goOnWithTrophies } from '@/rewards/state/achievements';
import { sendWaitingEdits } from '@/settings/state/edits';
import { sendUnsentTopics } from '@/settings/state/handleNotifications';
import { readUnsureAddress } from '@/settings/state/userActions';
import { readOwedApproval } from '@/signin/state/session/checkGuardian';
import { readOwedProfile } from '@/signin/state/session/readOwedProfile';
import { sendOwedLogin } from '@/signin/state/session/startLogin';
import { sendVotes } from '@/voting/state/sending/sendVotes';
import { heartsCloseIn } from '@/core/contest/heartsCloseIn';
import { areLate } from '@/voting/state/sending/lateVotes';
import { votePauses } from '@/voting/state/sending/votePauses';
import { fillVotePipe } from '@/voting/state/voteActions';
import {
  repeatLostPing,
  STATIC_checkGeoRestriction,
  STATIC_getState,
} from '../start/staticActions';
import { changeContest } from './newSeason';

const TICK = 1000;
const TICKS_A_ROUND = 10;
const { palvoFriends, hof } = DEFAULTS.timed;
const FRIENDS_SLOTS = palvoFriends / 5;
const CARDS_SLOTS = hof / TICKS_A_ROUND;

/**
 * A heart must arrive before its vote ends, even if the service is in trouble. So for a minute after
 * a heart or a change of the contest, what waits is sent after a short pause. In the last minute
 * before hearts close, and in the one after in which the service still takes them, the pause is very
 * short.
 */
const URGENT = 60_000;
const SHORT_REST = 15_000;
const LAST_REST = 5000;

/**
 * In the last seconds before hearts close, they don't wait for the phone's slot. Those that wait
 * already leave in the first half of this time, each phone at its own second.
 */
const LAST_SECONDS = 10_000;

/** The parts of the state that the loop watches. */
function inputsOf(state: RootState) {
  const { app, life, votes } = state;
  const user = currentUser(state);
  return {
    state: app.state,
    tsDiff: app.tsDiff,
    appReady: life.appReady,
    runLife: life.runLife,
    isConnected: life.isConnected,
    user,
    voteQueue: votes.voteQueue[user?.userId ?? ''] ?? null,
    votePipe: votes.votePipe[user?.userId ?? ''] ?? null,
  };
}
type Inputs = ReturnType<typeof inputsOf>;

const canRun = ({ runLife, isConnected, appReady, user }: Inputs) =>
  runLife && isConnected && appReady && !!user;

const areSame = (one: Inputs, other: Inputs) =>
  (Object.keys(one) as (keyof Inputs)[]).every((input) => one[input] === other[input]);

/**
 * Keeps a signed-in user's data up to date while the app is in front. Each second it checks whether
 * the contest's next state is due. Once in a round of ten seconds it reads the state file, and once
 * it moves the votes on. Each phone does this at its own random seconds, so that not all ask at the
 * same time. Returns a function that ends the loop.
 */
export function startMainLoop(store: AppStore, random = Math.random): () => void {
  const { dispatch, getState } = store;
  const draw = (slots: number) => Math.floor(random() * slots);
  const stateSlot = draw(TICKS_A_ROUND);
  const voteSlot = (stateSlot + TICKS_A_ROUND / 2) % TICKS_A_ROUND;
  const lastCall = LAST_SECONDS - (voteSlot % (TICKS_A_ROUND / 2)) * TICK;
  const friendsSlot = draw(FRIENDS_SLOTS);
  const cardsSlot = draw(CARDS_SLOTS);
  let round = 0;
  let friendsRound = 0;
  let cardsRound = 0;
  let urgentUntil = 0;

  /**
   * On a second device, the service may refuse the viewer's friends for good. Then only a return asks
   * again, or whoever opens the list.
   */
  const areFriendsRefused = (userId: string) => healthOf('friends').hasRefused(`/get ${userId}`);

  /** The next slot may be ten minutes away, and a new phone has no list until then. */
  const friends = createDuty(async () => {
    const user = currentUser(getState());
    if (!user || areFriendsRefused(user.userId)) return true;
    return (await dispatch(getFriends(user, true, true))) !== false;
  });

  let inputs = inputsOf(getState());
  let ticker: ReturnType<typeof setInterval> | undefined;
  let starting: ReturnType<typeof setTimeout> | undefined;
  let cards: ReturnType<typeof setTimeout> | undefined;

  /** The longest pause after a failure. */
  function longestRest(): number {
    if (heartsCloseIn(getState()) < URGENT) return LAST_REST;
    if (Date.now() >= urgentUntil) return Infinity;
    return areLate(getState(), inputs.votePipe ?? []) ? LAST_REST : SHORT_REST;
  }

  function sendPipe(rest = longestRest()) {
    const { state, votePipe: votes } = inputs;
    if (!votes?.length) return;
    if (!votePauses.isResting(rest)) void dispatch(sendVotes());
    const cid = state.current?.competitionNr ?? -1;
    if (cid !== -1) void dispatch(checkForAchievements({ votes, cid }, 'vote'));
  }

  /** Moves votes into the pipe, which is sent at once. Returns whether there were any. */
  function moveVotes(): boolean {
    const { user, voteQueue } = inputs;
    if (!user || !voteQueue?.length) return false;
    dispatch(fillVotePipe(user.userId));
    return true;
  }

  /** Sends again what is still waiting, even if the poll fails. */
  function poll() {
    sendPipe();
    void dispatch(sendWaitingAnswers());
    void dispatch(sendWaitingEdits());
    void dispatch(sendWaitingPredictions());
    void dispatch(sendWaitingMessages());
    dispatch(goOnWithTrophies());
    void dispatch(STATIC_getState()).then((isAnswered) => {
      if (!isAnswered) return;
      void dispatch(sendOwedLogin());
      void dispatch(readOwedProfile());
      void dispatch(readOwedApproval());
      void dispatch(readUnsureAddress());
      void dispatch(sendUnsentTopics());
      void dispatch(repeatLostPing());
    });
  }

  /** Makes the planned change if it is due, or at its time if that is near. */
  function followPlan() {
    const ts = getState().app.state.next?.ts;
    if (!ts) return;
    const left = ts - serverTime();
    if (left <= 0) dispatch(changeContest(setNextStateAsCurrent()));
    else if (left <= TICK) setTimeout(followPlan, left);
  }

  function stop() {
    clearInterval(ticker);
    clearTimeout(cards);
    ticker = undefined;
  }

  function tick() {
    const { user } = inputs;
    if (round === stateSlot) poll();
    if (user && friendsRound === friendsSlot && !areFriendsRefused(user.userId))
      void dispatch(getFriends(user));
    if (user && cardsRound === cardsSlot) dispatch(lookForTrades());
    if (round === voteSlot || heartsCloseIn(getState()) <= lastCall) moveVotes();
    round = (round + 1) % TICKS_A_ROUND;
    if (round === 0) {
      friendsRound = (friendsRound + 1) % (FRIENDS_SLOTS + 1);
      cardsRound = (cardsRound + 1) % (CARDS_SLOTS + 1);
    }
    followPlan();
    if (!inputs.runLife || !inputs.isConnected) stop();
  }

  function start() {
    const { user } = inputs;
    if (ticker || !user || !canRun(inputs)) return;
    poll();
    void friends.run();
    cards = setTimeout(() => dispatch(lookForTrades(true)), 2000);
    ticker = setInterval(tick, TICK);
  }

  function startIn(delay: number) {
    clearTimeout(starting);
    starting = setTimeout(start, delay);
  }

  function update() {
    const now = inputsOf(getState());
    if (areSame(now, inputs)) return;
    const before = inputs;
    inputs = now;
    if (now.state !== before.state || now.voteQueue !== before.voteQueue)
      urgentUntil = Date.now() + URGENT;
    const isBack = (['runLife', 'isConnected'] as const).some((one) => now[one] && !before[one]);
    if (!ticker && canRun(now)) startIn(10);
    if (before.runLife && !now.runLife) void dispatch(sendWaitingPredictions());
    if (!now.runLife) stop();
    // At once, or whoever comes back from a pocket would see a screen of the past first.
    else followPlan();
    // With a wrong clock, a planned change may have been made too early.
    if (ticker && now.tsDiff !== before.tsDiff) void dispatch(STATIC_getState());
    // The screen tells such viewers what to do. Check whether they have done it.
    if (isBack && getState().app.geoRestricted) void dispatch(STATIC_checkGeoRestriction());
    const isLastHeart =
      now.voteQueue !== before.voteQueue && heartsCloseIn(getState()) <= LAST_SECONDS;
    // In the background the loop doesn't run, and the round may be over before the viewer comes
    // back.
    const canWait = now.runLife && !isBack && !isLastHeart;
    if (canWait || !moveVotes()) sendPipe(now.runLife ? undefined : 0);
  }

  const unsubscribe = store.subscribe(update);
  // The state may be that of an earlier run, or from before a long sign-in.
  followPlan();
  // An earlier run may have sent more votes than it has stored, so send the newest totals first.
  moveVotes();
  // If every request fails, nothing in the state changes, but the contest goes on.
  startIn(TICKS_A_ROUND * TICK);

  return () => {
    unsubscribe();
    clearTimeout(starting);
    stop();
  };
}
