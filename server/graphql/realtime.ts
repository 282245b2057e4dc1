/*
 * Serves GraphQL subscriptions over WebSockets on the upgrade requests of an HTTP server. An
 * upgrade first passes the path check and any planned failure, then becomes a socket whose caller
 * is worked out once, from the `header` parameter of its address. After that the messages of the
 * socket lead: `start` checks its own token, reads the document and hands it to
 * `world.subscriptions`, which calls back with data or the end. Each socket keeps its stop
 * functions by id.
 */
import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';
import { withAddresses } from '../wire/here';
import { originOf } from '../wire/answer';
import { isRecord, readRecord, type JsonRecord } from '../wire/json';
import type { World } from '../world';
import { serviceError, unauthorized, writeErrors } from './errors';
import { readDocument } from './service';

const PATH = '/graphql/realtime';
const KEEP_ALIVE = 60_000;

/** Accepts the sockets that bring events to the apps. Returns a function that closes them all. */
export function serveRealtime(server: Server, world: World): () => void {
  // With `noServer` the upgrade is handled below, so that a planned failure can strike before the
  // handshake.
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: 1024 * 1024,
    handleProtocols: (offered) => offered.has('graphql-ws') && 'graphql-ws',
  });
  // This is the live set that `ws` keeps up to date, so the world sees sockets come and go.
  world.sockets = sockets.clients;
  sockets.on('connection', (socket, request) => serveSocket(world, socket, request));

  server.on('upgrade', async (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    // Must come before the first `await`: an error on a stream that has no listener for it would
    // end the process.
    stream.on('error', () => stream.destroy());
    const path = request.url?.replace(/\?.*$/s, '');
    if (path !== PATH) return stream.end('HTTP/1.1 404 Not Found\r\n\r\n');
    const plan = world.failures.next('GET', path);
    const isDue = !plan || (await world.failures.delay(plan));
    if (!isDue || plan?.drop) return stream.destroy();
    if (plan?.status) return stream.end(`HTTP/1.1 ${plan.status} Planned\r\n\r\n`);
    // `handleUpgrade` doesn't emit `connection` itself, so without this `emit` no socket would be
    // served.
    sockets.handleUpgrade(request, stream, head, (socket) =>
      sockets.emit('connection', socket, request),
    );
  });

  const keepAlive = setInterval(() => {
    world.subscriptions.endRefused();
    for (const socket of sockets.clients) socket.send('{"type":"ka"}');
  }, KEEP_ALIVE);

  return () => {
    clearInterval(keepAlive);
    for (const socket of sockets.clients) socket.terminate();
  };
}

function serveSocket(world: World, socket: WebSocket, request: IncomingMessage) {
  const caller = callerOf(world, readRecord(headerParameter(request)));
  const logged = world.log.begin({
    method: 'GET',
    path: request.url ?? PATH,
    user: caller?.userId ?? null,
  });
  logged.status = caller ? 101 : 401;

  const running = new Map<string, () => void>();
  const send = (message: object) => socket.send(JSON.stringify(message));

  const start = (id: string, payload: JsonRecord) => {
    const { authorization } = isRecord(payload.extensions) ? payload.extensions : {};
    const subscriber = callerOf(world, authorization);
    const { query, variables } = readRecord(String(payload.data));
    const entry = world.log.begin({
      method: 'SUBSCRIBE',
      path: PATH,
      user: subscriber?.userId ?? null,
    });
    entry.body = { query, variables };

    // Also serves as `onEnd`. The comparison is by identity, so a copy of `unauthorized` would be
    // logged as 400.
    const fail = (body: object) => {
      running.delete(id);
      entry.status = body === unauthorized ? 401 : 400;
      send({ id, type: 'error', payload: body });
    };
    if (!subscriber) return fail(unauthorized);
    // Doesn't go through `fail`, which would drop the stop function of the subscription that holds
    // this id.
    if (running.has(id)) {
      const twice = serviceError('DuplicatedOperationError', `"${id}" is running already.`);
      return send({ id, type: 'error', payload: { errors: writeErrors([twice]) } });
    }
    const read = readDocument(world.subscriptions.schema, query);
    if ('errors' in read) {
      entry.breach = String(read.errors);
      return fail({ errors: writeErrors(read.errors) });
    }
    const stop = world.subscriptions.start({
      ...subscriber,
      document: read.document,
      variables: isRecord(variables) ? variables : {},
      onData: (data) => send({ id, type: 'data', payload: withAddresses(data, originOf(request)) }),
      onEnd: fail,
    });
    // Without a stop function nothing runs, so no `start_ack` may follow. The app hears of a
    // refusal through `onEnd`.
    if (!stop) return;
    running.set(id, stop);
    entry.status = 200;
    send({ id, type: 'start_ack' });
  };

  socket.on('error', () => socket.terminate());
  // Subscriptions live in the world, not in the socket, so they must be stopped when it closes.
  socket.on('close', () => running.forEach((stop) => stop()));
  socket.on('message', (data) => {
    const { type, id, payload } = readRecord(String(data));
    if (type === 'connection_init') {
      if (caller) {
        // 5 * 60,000 = 300,000 ms, while a `ka` goes out every 60,000 ms, so one late `ka` doesn't
        // reach the limit.
        return send({ type: 'connection_ack', payload: { connectionTimeoutMs: 5 * KEEP_ALIVE } });
      }
      send({ type: 'connection_error', payload: unauthorized });
      socket.close();
    } else if (type === 'start' && caller) {
      start(String(id), isRecord(payload) ? payload : {});
    } else if (type === 'stop') {
      // An unknown id is no error: it gets its `complete` too.
      running.get(String(id))?.();
      running.delete(String(id));
      send({ id, type: 'complete' });
    }
  });
}

/** Finds the caller: a viewer with a valid token, or the app with its key. */
function callerOf(world: World, authorization: unknown) {
  const headers = Object.entries(isRecord(authorization) ? authorization : {});
  const header = (name: string) => headers.find(([key]) => key.toLowerCase() === name)?.[1];
  const token = header('authorization');
  // The key counts only if no token was sent. An unknown token gives null, even with a key beside
  // it.
  if (!token) return header('x-api-key') ? { token: null, userId: null } : null;
  const userId = world.tokens.holder(String(token));
  return userId ? { token: String(token), userId } : null;
}

function headerParameter(request: IncomingMessage): string {
  const header = new URL(request.url ?? '', 'http://here').searchParams.get('header');
  // A "+" of Base64 that wasn't percent-encoded arrives as a space.
  return Buffer.from((header ?? '').replaceAll(' ', '+'), 'base64').toString('utf8');
}
