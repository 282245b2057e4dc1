/*
 * Starts a backend, changes its data, hands that data to a second backend and checks what the
 * second one keeps. The extra service `bakery` has a seed that depends on `price`, which the test
 * alters between the two starts to stand for newer code. `order` changes a backend by POST, and
 * `read` fetches what it then answers.
 */
import { Router } from 'express';
import { services } from './services';
import { startBackend } from './start';
import { openCall } from './wire/calls';
import { withHeaders } from './wire/contract';
import { records, viewerRecords } from './world';

const price = { buns: 3 };
const stall = records('bakery', () => ({ left: 12 }));
/**
 * The copy keeps `price` at 3 when `sell` sets the record to 100. Otherwise a sale would change
 * the seed as well.
 */
const prices = records('prices', () => ({ ...price }));
const bagOf = viewerRecords('breadBags', () => new Set<string>());

const bakery = {
  calls: withHeaders('', {
    'GET /static/buns': { answer: 'left, buns, bags' },
    'GET /static/features': { answer: 'bakery, byHand' },
  }),
  routes: {
    static: (world: Parameters<typeof stall>[0]) =>
      Router().get(
        '/buns',
        openCall(() => ({
          ...stall(world),
          ...prices(world),
          bags: world.viewers.all().flatMap((viewer) => [...bagOf(viewer)]),
        })),
      ),
  },
  files: () => ({ menu: { buns: price.buns }, features: { bakery: 1 } }),
  orders: {
    sell: (world: Parameters<typeof stall>[0], userIds: unknown) => {
      stall(world).left--;
      prices(world).buns = 100;
      for (const userId of userIds as string[]) bagOf(world.viewers.find(userId)!).add(userId);
    },
  },
};

const start = (heritage?: Parameters<typeof startBackend>[0]['heritage']) =>
  startBackend({ port: 0, services: [...services, bakery], heritage });

type Backend = Awaited<ReturnType<typeof start>>;

const order = async ({ address }: Backend, name: string, body: object = {}) =>
  (
    await fetch(`${address}/control/${name}`, { method: 'POST', body: JSON.stringify(body) })
  ).json();
const read = async ({ address }: Backend, path: string, token?: string) =>
  (
    await fetch(address + path, { headers: token ? { Authorization: `Bearer ${token}` } : {} })
  ).json();

it('lets a backend with newer code go on with all data but what that code seeds differently', async () => {
  const older = await start();
  const { userId, accessToken } = await order(older, 'user', { friends: ['lo'] });
  await order(older, 'sell', [userId]);
  await order(older, 'state', { c: { o: 304 } });
  await order(older, 'file', { path: 'features', merge: { byHand: 1 } });
  const profile = await read(older, '/palvo/users/me/profile', accessToken);
  expect(profile).toMatchObject({ userId });
  // Take this before `price.buns` changes. The heritage compares the data with a freshly made
  // seed, which must still have the old price, 3.
  const heritage = older.heritage();
  await older.close();

  price.buns = 4;
  const newer = await start(heritage);
  // `left` went from 12 to 11 and is kept, since both seeds say 12. The price was 100, but its
  // seed went from 3 to 4, so that part is dropped and 4 stands.
  expect(await read(newer, '/static/buns')).toEqual({
    left: 11,
    buns: 4,
    bags: [userId],
  });
  expect(await read(newer, '/static/features')).toMatchObject({ bakery: 1, byHand: 1 });
  expect((await read(newer, '/static/state')).c).toMatchObject({ o: 304 });
  // Compared as text, so the order of the keys counts too. The address is replaced because port 0
  // lets the system choose a port at each start.
  expect(JSON.stringify(await read(newer, '/palvo/users/me/profile', accessToken))).toBe(
    JSON.stringify(profile).replaceAll(older.address, newer.address),
  );
  await newer.close();
});
