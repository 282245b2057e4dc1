/*
 * Builds the router for the control calls. Every body is first parsed as JSON, then a handler
 * checks its order and changes the world or reads from it, and `give` turns the result into the
 * answer. Failures, viewers and the log are handled by fixed paths; the services add further paths
 * through their `orders`. A wrong order throws a refusal that says what would fit.
 */
import express, { Router, type Request, type Response } from 'express';
import { reset } from '../reset';
import type { Service } from '../service';
import { readJson } from '../wire/json';
import type { Sparse } from '../wire/members';
import type { PlannedFailure } from '../wire/plannedFailures';
import type { World } from '../world';
import { directViewer } from './directViewer';
import { anything, count, readOrder, text, truth, wrongCall, type Rule } from './readOrder';

/**
 * Answers the calls to `/control/…`, with which tests and directors change the contest and its
 * viewers. The app itself never makes them.
 */
export function controlSurface(world: World, services: Service[], bases: string[]): Router {
  // Answers with what `act` returns, or with an empty record if it returns nothing. It doesn't
  // wait for promises, so `act` must finish its work synchronously. Express passes on whatever it
  // throws.
  const give = (act: (request: Request) => unknown) => (request: Request, response: Response) => {
    response.set('Cache-Control', 'no-store').json(act(request) ?? {});
  };

  const router = Router()
    .use(express.text({ type: () => true }), (request, _response, next) => {
      request.body = readBody(request.body);
      next();
    })
    .post(
      '/reset',
      give(() => reset(world, services)),
    )
    .get(
      '/log',
      give(({ query }) => {
        // Without `since` the number is 0; a text like "abc" becomes NaN and is refused.
        const since = Number(query.since ?? 0);
        if (!Number.isInteger(since)) throw wrongCall('"since" must be a whole number.');
        return world.log.since(since);
      }),
    )
    .get(
      '/codes',
      give(({ query }) => {
        if (typeof query.to !== 'string') throw wrongCall('"to" must be an address or a number.');
        const message = world.outbox.lastTo(query.to);
        if (!message) throw wrongCall(`Nothing was sent to "${query.to}".`);
        return { code: message.code, link: message.link };
      }),
    )
    .post(
      '/fail',
      give(({ body }) => planFailure(world, bases, body)),
    )
    .post(
      '/sparse',
      give(({ body }) => {
        world.sparse = readOrder(body, { with: sparse }, ['with']).with as Sparse;
      }),
    )
    .post(
      '/hangup',
      give(() => world.sockets.forEach((socket) => socket.terminate())),
    )
    .post(
      '/user',
      give(({ body }) => {
        // Without a `userId` in the order a viewer is made, so the answer must name the id. The
        // tokens let the caller act as that viewer at once.
        const { userId } = directViewer(world, services, body);
        return { userId, ...world.tokens.issue(userId) };
      }),
    );
  // Express takes the first path that fits, so an order with the name of a fixed POST path above
  // would never be reached.
  for (const [name, order] of services.flatMap(({ orders = {} }) => Object.entries(orders))) {
    router.post(
      `/${name}`,
      give(({ body }) => order(world, body, services)),
    );
  }
  return router;
}

function readBody(text: string | undefined): unknown {
  const body = readJson(text || '{}');
  if (body === undefined) throw wrongCall('The body is no JSON.');
  return body;
}

const sparse: Rule = {
  is: (value) => value === 'gaps' || value === 'nulls',
  words: '"gaps" or "nulls"',
};

/**
 * An optional method, then a path without query or spaces. The group catches its first part: "POST
 * /login/login" gives "login", while "vote/ping" doesn't fit for lack of a slash.
 */
const FAILING_PATH = /^(?:(?:GET|HEAD|POST|PUT|PATCH|DELETE) )?\/([^/?\s]+)[^?\s]*$/;

function planFailure(world: World, bases: string[], body: unknown) {
  const order = readOrder(
    body,
    {
      path: text,
      field: text,
      status: count,
      body: anything,
      times: count,
      delayMs: count,
      drop: {
        is: (value) => value === 'after' || truth.is(value),
        words: 'true, false or "after"',
      },
    },
    ['path'],
  ) as unknown as Partial<PlannedFailure> & { path: string };
  const [, service] = FAILING_PATH.exec(order.path) ?? [];
  if (!service) {
    throw wrongCall(
      '"path" must look like "/login/login" or "POST /login/login", without a query.',
    );
  }
  if (!bases.includes(service)) {
    throw wrongCall(`There is no service "/${service}". Known are: ${bases.join(', ')}.`);
  }
  if (order.status !== undefined && (order.status < 200 || order.status > 599)) {
    throw wrongCall('"status" must be from 200 to 599.');
  }
  // Checked here because readOrder judges each field by itself and can't see that one depends on
  // another.
  if (order.body !== undefined && order.status === undefined) {
    throw wrongCall('A "body" needs a "status"; without one the true answer comes.');
  }
  if (order.field !== undefined && service !== 'graphql') {
    throw wrongCall('Only a call of "/graphql" has a "field".');
  }
  // The path goes on exactly as written, with its method if it has one.
  if (order.times === 0) return world.failures.takeBack(order.path);
  // The order comes last, so its own values win over these defaults: fail once, at once, without
  // dropping the connection.
  world.failures.add({ times: 1, delayMs: 0, drop: false, ...order });
}
