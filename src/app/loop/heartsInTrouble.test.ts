/*
 * Plays whole evenings against a fake vote service that notes the hearts it takes, and compares
 * them with the hearts that were given. In each evening the test signs Lo in, opens the voting,
 * starts the main loop and moves the clock second by second, while chance gives hearts and puts
 * the app into the background. Then the voting closes and the app gets two more minutes to deliver
 * the rest. All evenings share the global store, so each must stop its loop and log out before the
 * next begins.
 */
import { userLoggedOut } from '@/backend/user/userEvents';
import { getStateSuccess } from '@/core/contest/appActions';
import { MOST_HEARTS } from '@/core/contest/rules';
import { serverTime } from '@/core/contest/serverTime';
import { connectionState, setAppReady, startStopLife } from '@/core/life/lifeActions';
import { globalStore, type AppStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { unchecked } from '@/core/values/unchecked';
import { wait } from '@/core/values/wait';
import { heatState } from '@/predictions/state/testHeat';
import { registerVote, type VoteRecord } from '@/voting/state/voteActions';
import { playChance } from '../testing/chance';
import { signIn, startFakeServices, type Answer } from '../testing/fakeServices';
import { changeLife } from '../testing/phone/life';
import { pass } from '../testing/waiting';
import { startMainLoop } from './mainLoop';

/*
 * The test plays 40 evenings with two minutes of voting each. Until shortly before the voting ends,
 * chance decides for each call whether the vote service works, or how it fails.
 */

jest.mock('@/rewards/state/achievements', () => ({
  // Sending hearts also dispatches this check. As a thunk that resolves to null, it asks no
  // service.
  checkForAchievements: () => async () => null,
  goOnWithTrophies: () => ({ type: 'IGNORE' }),
}));

// No encryption, because it would take longer than everything else.
jest.mock('@/backend/http/envelope', () => ({ encrypt: JSON.stringify, decrypt: JSON.parse }));

/**
 * `upTo(n)` serves as an array index below, so it must give whole numbers from 0 to n - 1.
 */
const upTo = playChance();

const { dispatch, getState } = globalStore;
const VOTING = 120;
const SONGS = [301, 302, 303, 304, 305];
const refused = (status: number, type: string): Answer => ({ status, body: { type } });
const silence = () => new Promise<Answer>(() => {});
type Count = () => Answer;

/**
 * The first three ways count the hearts, the others lose them. The third evaluates both members of
 * its array but returns the silent one: the hearts have arrived, yet the app never learns it and
 * has to send them again.
 */
const WAYS: ((count: Count) => Answer | Promise<Answer>)[] = [
  (count) => count(),
  (count) => wait(upTo(25) * 1000).then(count),
  (count) => [silence(), count()][0],
  silence,
  () => new TypeError('Connection reset'),
  () => refused(503, 'DB_ERROR'),
  () => refused(429, 'TOO_MANY_REQUESTS'),
  () => refused(400, 'WHO_KNOWS'),
];

const setLife = (isInFront: boolean) => {
  changeLife(isInFront ? 'active' : 'background');
  dispatch(startStopLife(isInFront));
};

test('however the vote service fails, it has all hearts in the end, and is left in peace', async () => {
  const faults: string[] = [];
  for (let evening = 0; evening < 40; evening++) {
    const counted: Record<number, number> = {};
    const given: Record<number, number> = {};
    /** Every second evening, the service refuses all calls that have hearts for this song. */
    const unreadable = evening % 2 ? 304 : undefined;
    let isDown = true;
    const sent = startFakeServices(({ url, body }) => {
      if (!url.endsWith('vote.example/set')) return { status: 503 };
      // `encrypt` is mocked as `JSON.stringify`, so `data` is plain JSON here.
      const votes: VoteRecord[] = JSON.parse(String(membersOf(body).data)).votes;
      const count = () => {
        // One bad song refuses the whole call, so hearts for other songs in it are lost too,
        // unless the app sends them again without that song.
        if (votes.some(({ entry }) => entry === unreadable)) return refused(400, 'INVALID_REQUEST');
        // `vote` is compared as a running number for its song, so the highest one counts. If 1, 2,
        // 2 and a late 1 arrive, the result stays 2, where a sum would give 6.
        for (const { entry, vote } of votes) counted[entry] = Math.max(counted[entry] ?? 0, vote);
        return {};
      };
      return isDown ? WAYS[upTo(WAYS.length)](count) : count();
    }, heatState());
    signIn('lo', { accounts: [{ type: 'phone', value: '0701', verified: true }] });
    [setAppReady(true), connectionState(true)].forEach((one) => dispatch(one));
    setLife(true);
    // The end of the voting, announced in advance. Evenings 0, 3, 6 and so on go without it, and
    // learn of the end only from the state dispatched after the loop.
    const plan = { v: 0, r: '1:a', ts: serverTime() + VOTING * 1000 };
    dispatch(
      getStateSuccess({ c: { c: 3, s: 5, v: 1, r: '1:' }, n: evening % 3 ? plan : undefined }),
    );
    const stop = startMainLoop(unchecked<AppStore>(globalStore));

    for (let left = VOTING; left > 0; left--) {
      isDown = left > 15;
      const song = SONGS[upTo(SONGS.length)];
      const { runLife } = getState().life;
      // From 19 seconds before the end, the app is surely in front, so the hearts have time to
      // leave after the service recovers at 15.
      if (!runLife) setLife(left < 20 || !upTo(4));
      else if (left > 20 && !upTo(30)) setLife(false);
      else if (left > 1 && !upTo(5) && (given[song] ?? 0) < MOST_HEARTS) {
        given[song] = (given[song] ?? 0) + 1;
        dispatch(registerVote(song, 'lo', 3, 1, 'v'));
      }
      await pass(1000);
    }
    dispatch(getStateSuccess({ c: { c: 3, s: 5, v: 0, r: '1:a' } }));
    await pass(120_000);
    const calls = sent.filter(({ url }) => url.endsWith('vote.example/set')).length;
    // Voting and waiting last four minutes together, so 60 calls are one in four seconds on
    // average.
    if (calls > 60) faults.push(`${evening}: ${calls} calls`);
    if (getState().votes.votePipe.lo?.length) faults.push(`${evening}: some still leave`);
    for (const song of SONGS)
      if (song !== unreadable && counted[song] !== given[song])
        faults.push(`${evening}: ${counted[song]} of ${given[song]} hearts for ${song}`);
    stop();
    dispatch(userLoggedOut());
    // The last calls of this evening must not reach the next one.
    await pass(60_000);
  }
  expect(faults).toEqual([]);
});
