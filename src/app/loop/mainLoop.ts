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
import { goOnWithTrophies } from '@/rewards/state/achievements';
import { getTrophyFiles } from '@/rewards/state/trophyFiles';
import { sendWaitingEdits } from '@/settings/state/edits';
import { sendUnsentTopics } from '@/settings/state/handleNotifications';
import { readUnsureAddress } from '@/settings/state/userActions';
import { readOwedApproval } from '@/signin/state/session/checkGuardian';
import { readOwedProfile } from '@/signin/state/session/readOwedProfile';
import { sendOwedLogin } from '@/signin/state/session/startLogin';
import {
  repeatLostPing,
  STATIC_checkGeoRestriction,
  STATIC_getState,
} from '../start/staticActions';
import { createHeartTurns } from './heartTurns';
import { changeContest } from './newSeason';

const TICK = 1000;
const TICKS_A_ROUND = 10;
const { palvoFriends, hof } = DEFAULTS.timed;
const FRIENDS_SLOTS = palvoFriends / 5;
const CARDS_SLOTS = hof / TICKS_A_ROUND;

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
 * the contest's next state is due. In each round of ten seconds it reads the state file once, and
 * sends new hearts once. Each phone does this at its own random seconds, so that not all ask at the
 * same time. Returns a function that ends the loop.
 */
export function startMainLoop(store: AppStore, random = Math.random): () => void {
  const { dispatch, getState } = store;
  const draw = (slots: number) => Math.floor(random() * slots);
  const stateSlot = draw(TICKS_A_ROUND);
  const hearts = createHeartTurns(store, (stateSlot + TICKS_A_ROUND / 2) % TICKS_A_ROUND);
  const friendsSlot = draw(FRIENDS_SLOTS);
  const cardsSlot = draw(CARDS_SLOTS);
  let round = 0;
  let friendsRound = 0;
  let cardsRound = 0;

  /**
   * Whether the service has refused the list of friends several times. Then the loop asks again
   * only when the viewer or the connection is back. Once the viewer has signed in on another
   * device, the service may refuse this device for good.
   */
  const areFriendsRefused = (userId: string) => healthOf('friends').hasRefused(`/get ${userId}`);

  /**
   * Reads the friends when the loop starts: a new phone has no list yet, and the regular reading
   * may be ten minutes away.
   */
  const friends = createDuty(async () => {
    const user = currentUser(getState());
    if (!user || areFriendsRefused(user.userId)) return true;
    return (await dispatch(getFriends(user, true, true))) !== false;
  });

  let inputs = inputsOf(getState());
  let ticker: ReturnType<typeof setInterval> | undefined;
  let starting: ReturnType<typeof setTimeout> | undefined;
  let cards: ReturnType<typeof setTimeout> | undefined;

  /**
   * Reads the contest's state first: if the stored one is broken, the code below may throw, but the
   * right one is on its way by then.
   */
  function poll() {
    const state = dispatch(STATIC_getState());
    hearts.send();
    void dispatch(sendWaitingAnswers());
    void dispatch(sendWaitingEdits());
    void dispatch(sendWaitingPredictions());
    void dispatch(sendWaitingMessages());
    dispatch(goOnWithTrophies());
    void state.then((isAnswered) => {
      if (!isAnswered) return;
      void dispatch(sendOwedLogin());
      void dispatch(readOwedProfile());
      void dispatch(readOwedApproval());
      void dispatch(readUnsureAddress());
      void dispatch(sendUnsentTopics());
      void dispatch(repeatLostPing());
    });
  }

  /** Makes the planned change at once if it is overdue, or on time if it is due within a second. */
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
    if (hearts.areDue(round)) hearts.move();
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
    getTrophyFiles();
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
    const isNewHeart = now.voteQueue !== before.voteQueue;
    if (isNewHeart || now.state !== before.state) hearts.hurry();
    const isBack = (['runLife', 'isConnected'] as const).some((one) => now[one] && !before[one]);
    if (!ticker && canRun(now)) startIn(10);
    if (before.runLife && !now.runLife) void dispatch(sendWaitingPredictions());
    if (!now.runLife) stop();
    // Make an overdue change at once, or a viewer who comes back to the app sees the old screen
    // first.
    else followPlan();
    // A new `tsDiff` means that the phone's clock was wrong. A planned change may have been made
    // too early, so read what is on stage.
    if (ticker && now.tsDiff !== before.tsDiff) void dispatch(STATIC_getState());
    // Viewers who seem to be abroad are told to switch off their VPN. Check whether they have.
    if (isBack && getState().app.geoRestricted) void dispatch(STATIC_checkGeoRestriction());
    // `send` sends only the hearts in the pipe. New hearts usually wait in the queue for their
    // turn. In three cases they can't wait, so `move` puts them into the pipe at once: in the
    // background, where the loop doesn't run; when the viewer or the connection is back; and in the
    // last seconds of the voting. `move` changes the store, so `update` runs again, and sends them.
    const canWait = now.runLife && !isBack && !(isNewHeart && hearts.areLast());
    if (canWait || !hearts.move()) hearts.send(now.runLife ? undefined : 0);
  }

  const unsubscribe = store.subscribe(update);
  // The stored state may be old, after a long sign-in or from an earlier run. If its planned change
  // is overdue, make it now.
  followPlan();
  // An earlier run may have left hearts in the pipe, and newer ones in the queue. The service may
  // know the newer ones already, if that run ended before it could store that they were sent. The
  // service mustn't get an older total for a song after a newer one, so put both into one call.
  hearts.move();
  // If no change starts the loop earlier, start it after ten seconds.
  startIn(TICKS_A_ROUND * TICK);

  return () => {
    unsubscribe();
    clearTimeout(starting);
    stop();
  };
}
