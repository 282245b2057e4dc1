import { handDown } from '@/backend/handedDown';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { get } from '@/backend/http/http';
import { noteReconnection, onReconnection, type ServiceName } from '@/core/life/reconnections';
import * as v from '@/core/shapes';
import { playChance } from '../testing/chance';
import { signIn, startFakeServices, type Answer } from '../testing/fakeServices';
import { pass } from '../testing/waiting';

/* Simulates 40 evenings, in which the services fail in several ways, drawn by chance. */

const upTo = playChance();

const refusal = { type: 'NOPE', errors: [{ errorType: 'Nope' }] };

/**
 * Ways to fail, and about how many seconds each lasts at most. Refusals end soon: after many of
 * them the app hardly asks again, and the screens would load too late for this test.
 */
const WAYS: [string, number, () => Answer | Promise<Answer>][] = [
  ['hangs', 150, () => new Promise(() => {})],
  ['resets', 150, () => new TypeError('Connection reset')],
  ['is down', 150, () => ({ status: 503, body: '<html>' })],
  ['fails', 150, () => ({ status: 500, body: '' })],
  ['breaks off', 150, () => ({ body: '' })],
  ['throttles', 150, () => ({ status: 429, body: '' })],
  ['refuses', 15, () => ({ status: 403, body: refusal })],
];

const SCREENS: [ServiceName, () => Promise<unknown>][] = [
  ...['a', 'b', 'c', 'd', 'e'].map((name): [ServiceName, () => Promise<unknown>] => [
    'graphql',
    () => sendOperation(`{ ${name} }`),
  ]),
  ['friends', () => get('friends', 'one', v.unknown())],
  ['friends', () => get('friends', 'two', v.unknown())],
];

test('however services fail, they are left in peace, and half a minute later nothing is missing', async () => {
  handDown({ logout: () => async () => {} });
  const faults: string[] = [];
  for (let evening = 0; evening < 40; evening++) {
    let fail: (() => Answer | Promise<Answer>) | undefined;
    const sent = startFakeServices(({ url }) => {
      if (fail) return fail();
      return url.includes('friends') ? { sealed: {} } : { body: { data: { ok: true } } };
    });
    signIn();
    const loaded = new Set<number>();
    const ends: (() => void)[] = [];
    const told: string[] = [];
    for (let ways = 1 + upTo(4); ways; ways--) {
      const [way, longest, answer] = WAYS[upTo(WAYS.length)];
      fail = answer;
      if (!ends.length)
        SCREENS.forEach(([service, ask], place) => {
          const load = () =>
            void ask().then(
              () => loaded.add(place),
              () => {},
            );
          load();
          ends.push(onReconnection(load, service));
        });
      const before = sent.length;
      const seconds = 5 + upTo(longest);
      await pass(seconds * 1000);
      told.push(`${way} for ${seconds} s`);
      const calls = sent.length - before;
      if (calls > 45 * Math.ceil(seconds / 60)) faults.push(`${told}: ${calls} calls`);
    }
    fail = undefined;
    await pass(32_000);
    if (loaded.size < SCREENS.length) faults.push(`${told}: only ${[...loaded]} have loaded`);
    ends.forEach((end) => end());
    // End the app's pauses between repeated calls, or they would last into the next simulated
    // evening.
    noteReconnection();
    await pass(120_000);
  }
  expect(faults).toEqual([]);
});
