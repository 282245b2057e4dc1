/*
 * Tests the live events and the GraphQL address from outside, through real sockets and HTTP calls
 * to a running app. `connect` opens a socket and queues what arrives, `start` builds the message
 * that begins a subscription, and `app.control` changes the world or sends an event. To show that
 * something is not heard, a test causes it, then asks for an answer that is sure to come, and
 * expects that answer as the very next message. So each message must be taken with `next`, in
 * order.
 */
import { WebSocket } from 'ws';
import type { Service } from '../service';
import { services } from '../services';
import { testApp } from '../testApp';

/** Events that only Vera's friends hear. */
const belfry: Service = {
  graphql: {
    schema: 'type Bell { strokes: Int } extend type Subscription { onBell: Bell }',
    events: { onBell: { mayHear: (_, viewer) => viewer?.friends.get('vera') === 'FRIENDS' } },
  },
};

/**
 * The extra service adds a subscription whose audience hangs on friendship alone, which a test can
 * change.
 */
const app = testApp({ services: [...services, belfry] });
const sockets: WebSocket[] = [];

// `splice(0)` empties the list as it hands the sockets over, so no socket is closed again after
// the next test.
afterEach(() => sockets.splice(0).forEach((socket) => socket.close()));

/**
 * Connects to the live events. `first` is the first message, and each call of `next` resolves with
 * the next one.
 */
async function connect(token: string) {
  // The address carries the headers as Base64 of JSON, which `headerParameter` and `callerOf` read
  // on the other side.
  const header = Buffer.from(JSON.stringify({ host: 'x', authorization: token })).toString(
    'base64',
  );
  const query = `header=${encodeURIComponent(header)}&payload=e30=`;
  const socket = new WebSocket(
    `${app.address().replace('http', 'ws')}/graphql/realtime?${query}`,
    'graphql-ws',
  );
  sockets.push(socket);
  const received: any[] = [];
  // Only one of the two lists can hold anything at a time: a message goes to a waiting call first,
  // and a call takes a stored message first.
  const waiting: ((message: any) => void)[] = [];
  socket.on('message', (data) => {
    const message = JSON.parse(String(data));
    const next = waiting.shift();
    if (next) next(message);
    else received.push(message);
  });
  const next = () =>
    received.length
      ? Promise.resolve(received.shift())
      : new Promise<any>((resolve) => waiting.push(resolve));
  const send = (message: object) => socket.send(JSON.stringify(message));
  // Sending before the socket is open would throw.
  await new Promise((resolve) => socket.on('open', resolve));
  send({ type: 'connection_init' });
  return { first: await next(), next, send };
}

/**
 * The user asked for and the token are separate, so a test can ask for one user's events with the
 * token of another.
 */
const start = (id: string, userId: string, authorization: string) => ({
  id,
  type: 'start',
  payload: {
    data: JSON.stringify({
      query: `subscription onRankUpdated($userId: ID!) {
        onRankUpdated(userId: $userId) { userId rank { rank score } } }`,
      variables: { userId },
    }),
    extensions: { authorization: { host: 'x', authorization } },
  },
});
const event = (userId: string, rank: number) =>
  app.control('event', { field: 'onRankUpdated', payload: { userId, rank: { rank, score: 60 } } });

it('gives each subscription the events of its own user, until it is stopped', async () => {
  const token = await app.tokenOf('lo');
  const { first, next, send } = await connect(token);
  expect(first).toMatchObject({ type: 'connection_ack', payload: { connectionTimeoutMs: 300000 } });

  send(start('a', 'lo', token));
  expect(await next()).toEqual({ id: 'a', type: 'start_ack' });
  // Sent first on purpose: if this subscription heard Vera's event, rank 7 would arrive before
  // rank 5.
  await event('vera', 7);
  await event('lo', 5);
  expect(await next()).toEqual({
    id: 'a',
    type: 'data',
    payload: { data: { onRankUpdated: { userId: 'lo', rank: { rank: 5, score: 60 } } } },
  });

  send(start('b', 'vera', token));
  expect(await next()).toMatchObject({
    id: 'b',
    payload: { errors: [{ errorType: 'Unauthorized' }] },
  });

  send({ id: 'a', type: 'stop' });
  expect(await next()).toEqual({ id: 'a', type: 'complete' });
  // If "a" were still running, its data would arrive before the `start_ack` of "c".
  await event('lo', 6);
  send(start('c', 'lo', token));
  expect(await next()).toEqual({ id: 'c', type: 'start_ack' });
});

it('asks a service who may hear, at the start and again at each event', async () => {
  const token = await app.tokenOf('lo');
  const { next, send } = await connect(token);
  const data = JSON.stringify({ query: 'subscription { onBell { strokes } }' });
  const listen = (id: string) => {
    const message = start(id, 'lo', token);
    // Swaps only the query and keeps the token in `extensions`.
    send({ ...message, payload: { ...message.payload, data } });
  };
  const ring = (strokes: number) => app.control('event', { field: 'onBell', payload: { strokes } });

  listen('a');
  // Takes the `start_ack`, so the bell can't ring before the subscription runs.
  await next();
  await ring(1);
  expect((await next()).payload).toEqual({ data: { onBell: { strokes: 1 } } });
  // Vera is no friend from here on. The second ring must go unheard by "a", and "b" must be
  // refused at its start, so the refusal is the next message.
  await app.control('user', { userId: 'lo', friends: [] });
  await ring(2);
  listen('b');
  expect(await next()).toMatchObject({
    id: 'b',
    payload: { errors: [{ errorType: 'Unauthorized' }] },
  });
});

it('ends running subscriptions when their token expires, and starts none with it', async () => {
  const token = await app.tokenOf('lo');
  const { next, send } = await connect(token);
  send(start('a', 'lo', token));
  await next();

  await app.control('expire');
  const refused = { type: 'error', payload: { errors: [{ errorType: 'UnauthorizedException' }] } };
  // Comes without any message from the app: the expiry itself ends the subscription.
  expect(await next()).toMatchObject({ id: 'a', ...refused });
  // The socket is still open and knows its caller from before, but each `start` has its token
  // checked anew.
  send(start('b', 'lo', token));
  expect(await next()).toMatchObject({ id: 'b', ...refused });
  // The later `type` replaces the one in `refused`, since a new connection is refused with another
  // message type.
  expect((await connect(token)).first).toMatchObject({ ...refused, type: 'connection_error' });
});

it('answers queries for the user of the bare token, and nobody else’s', async () => {
  const { accessToken } = await app.control('user', { userId: 'lo' });
  const ask = async (headers: Record<string, string>, query: string) => {
    const response = await fetch(`${app.address()}/graphql`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...headers },
      body: JSON.stringify({ query }),
    });
    // Puts the status beside the members of the body, so that one comparison covers both.
    return { status: response.status, ...((await response.json()) as any) };
  };
  const token = { authorization: accessToken };

  const member = await ask(
    token,
    '{ GROUPgetMember { id groups { items { groupId role muted } } } }',
  );
  expect(member.data.GROUPgetMember).toMatchObject({ id: 'lo' });
  expect(member.data.GROUPgetMember.groups.items).toHaveLength(4);
  // The token is good, so the status stays 200, and only the field that names another user becomes
  // null.
  const other = await ask(token, '{ RANKgetRank(userId: "vera") { userId } }');
  expect(other).toMatchObject({
    status: 200,
    data: { RANKgetRank: null },
    errors: [{ errorType: 'Unauthorized' }],
  });
  // With only a key there is no viewer, which is enough for a list that belongs to nobody.
  const withKey = await ask({ 'x-api-key': 'k' }, '{ FEEDlistGlobalPosts { items { id } } }');
  expect(withKey.data.FEEDlistGlobalPosts.items).toContainEqual({ id: 'welcome' });

  // Now the whole request is refused with 401, before its query is read.
  await app.control('expire');
  expect(await ask(token, '{ GROUPgetMember { id } }')).toMatchObject({
    status: 401,
    errors: [{ errorType: 'UnauthorizedException' }],
  });
});

test('a group’s messages are heard by its members, for as long as they are', async () => {
  const listen = async (userId: string) => {
    const authorization = await app.tokenOf(userId);
    const client = await connect(authorization);
    const query = 'subscription { onCreateMessage(groupId: "finalen") { content } }';
    const payload = {
      data: JSON.stringify({ query }),
      extensions: { authorization: { authorization } },
    };
    client.send({ id: '1', type: 'start', payload });
    return { ...client, answer: await client.next() };
  };
  const write = (content: string) =>
    app.control('event', {
      field: 'onCreateMessage',
      payload: { groupId: 'finalen', memberId: 'otto', content },
    });

  // Both have valid tokens, so the refusal comes from the group and not from the sign-in.
  for (const stranger of ['milo', 'lo']) {
    expect((await listen(stranger)).answer.payload.errors[0].errorType).toBe('Unauthorized');
  }
  const vera = await listen('vera');
  await write('Hej');
  expect((await vera.next()).payload.data).toEqual({ onCreateMessage: { content: 'Hej' } });

  // Otto removes Vera while her subscription is running. The id names the membership: group, then
  // user.
  await fetch(`${app.address()}/graphql`, {
    method: 'POST',
    headers: { Authorization: await app.tokenOf('otto') },
    body: JSON.stringify({
      query: 'mutation { GROUPdeleteGroupMember(input: {id: "finalen-vera"}) { id } }',
    }),
  });
  // Had Vera still heard this, it would arrive before the `complete` that answers her stop.
  await write('Hemligt');
  vera.send({ id: '1', type: 'stop' });
  expect(await vera.next()).toEqual({ id: '1', type: 'complete' });
});
