/*
 * Plugs an invented service into the test app beside the existing ones and checks through real
 * calls that its parts take effect. The bakery keeps a stock for the whole world and a bag for
 * each viewer. Its hooks write to these two records, and its answers read them back, so a number
 * in an answer shows which hook ran last.
 */
import { Router } from 'express';
import { viewerOf } from './contest/seededViewers';
import { count } from './control/readOrder';
import { people } from './seed';
import type { Service } from './service';
import { services } from './services';
import { testApp } from './testApp';
import { openCall } from './wire/calls';
import { withHeaders } from './wire/contract';
import { records, viewerRecords } from './world';

const stall = records('stall', () => ({ buns: 12 }));
/**
 * A bag starts empty, so a 1 in an answer can only come from `settle`.
 */
const bagOf = viewerRecords('bags', () => ({ buns: 0 }));

/** A service that only this test knows. */
const bakery: Service = {
  calls: withHeaders('Authorization, Content-Type', {
    'GET /static/buns': { answer: 'buns' },
    'GET /static/features': { answer: 'bakery' },
    'POST /friends/buns': {},
    'POST /login/login': { answer: 'data { buns }' },
  }),
  routes: {
    // Paths in a router leave out their first part: `/buns` here answers `/static/buns`.
    // `/static/features` has no route here, as its content comes from `files`.
    static: (world) =>
      Router().get(
        '/buns',
        openCall(() => stall(world)),
      ),
    friends: () => Router().post('/buns', (_, response) => void response.json({ by: 'bakery' })),
  },
  graphql: {
    schema: 'extend type Query { buns(userId: ID): Int }',
    own: { buns: (_, viewer) => bagOf(viewer).buns },
  },
  // Other services publish `features` too. The first test expects one merged file with both
  // `bakery` and `predictions`.
  files: () => ({ features: { bakery: 1 } }),
  seed: (world) => world.viewers.add(viewerOf({ ...people[1]!, userId: 'baker' })),
  // Has to run before the viewer fields are set. An order with `buns: 7` must end at 7, and the
  // reverse order would leave 1.
  settle: (_, viewer) => void (bagOf(viewer).buns = 1),
  login: (_, viewer) => ({ data: bagOf(viewer) }),
  statistics: (_, viewer) => ({ cards: bagOf(viewer).buns }),
  orders: {
    sell: (world) => void stall(world).buns--,
    // The stock is looked up when the delay ends, not when the order comes in.
    bake: (world, body) =>
      world.later(500, () => (stall(world).buns += (body as { buns: number }).buns)),
  },
  viewerFields: {
    buns: { rule: count, set: (_, viewer, buns: number) => void (bagOf(viewer).buns = buns) },
  },
};

const app = testApp({ services: [...services, bakery] });

it('lets a new service answer beside the old ones, and add to their files', async () => {
  expect(await app.get('/static/buns')).toEqual({ buns: 12 });
  expect(await app.get('/static/features')).toMatchObject({ bakery: 1, predictions: 1 });
  expect((await app.call('POST', '/friends/buns')).body).toEqual({ by: 'bakery' });
  expect((await app.call('GET', '/static/cakes')).status).toBe(404);
  // As many entries as calls above, so the call answered with 404 is logged too.
  expect(await app.log()).toHaveLength(4);
});

// Each row holds the body for `/control/user` and the buns expected afterwards: 1 from `settle`,
// or the number that the order itself gives.
it.each([
  ['its own seeded viewer', { userId: 'baker' }, 1],
  ['a new viewer', {}, 1],
  ['a directed viewer', { userId: 'lo', buns: 7 }, 7],
])('tells its share of %s in the login, the profile and a query', async (_, order, buns) => {
  const { userId, accessToken: token } = await app.control('user', order);
  const login = await app.sealed('/login/login', token, { udid: 'abcdefg' });
  // `votes` isn't the bakery's. It shows that the login's other fields survive the merge.
  expect(login.body.data).toMatchObject({ buns, votes: [] });
  const profile = await app.sealed(`/friends/profile/${userId}`, token);
  expect(profile.body).toMatchObject({ cards: buns, voteClicks: 0 });
  const ask = async (query: string) =>
    (await app.call('POST', '/graphql', { token, body: { query } })).body;
  expect((await ask('{ buns }')).data).toEqual({ buns });
  expect((await ask('{ buns(userId: "vera") }')).errors[0].errorType).toBe('Unauthorized');
});

it('seeds its records anew at a reset, and drops what it meant to do later', async () => {
  await app.control('sell');
  expect(await app.get('/static/buns')).toEqual({ buns: 11 });
  await app.control('bake', { buns: 100 });
  await app.control('reset');
  // The 100 buns from before the reset were due earlier than this one. If the reset hadn't
  // cancelled them, they would show first.
  await app.control('bake', { buns: 1 });
  // Asks until the stock changes. The new order gives 12 + 1 = 13, while a surviving old one would
  // give 12 + 100 = 112.
  let buns = 12;
  // The outer parentheses are needed: a statement that starts with a brace would be read as a
  // block.
  while (buns === 12) ({ buns } = await app.get('/static/buns'));
  expect(buns).toBe(13);
});
