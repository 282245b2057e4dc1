import express, { Router, type Request, type Response } from 'express';
import { applyEvent } from '../graphql/applyEvent';
import { subscriptionFields } from '../graphql/schema';
import type { PlannedFailure } from '../wire/plannedFailures';
import type { JsonRecord } from '../wire/json';
import type { World } from '../world';
import { directViewer } from './directViewer';
import { anything, count, orNull, readOrder, record, text, truth, wrongCall } from './readOrder';

const VERSIONS = ['sv', 'lv', 'rv', 'fv', 'pv', 'tv', 'ld'];

/** Which member of the state file announces a published file. */
const announcedBy: Record<string, string> = {
  settings: 'sv',
  features: 'fv',
  rankdata: 'pv',
  themes: 'tv',
  lineup: 'lv',
  results: 'rv',
};

/** For tests and for playing director. The app itself never calls it. */
export function controlSurface(world: World, services: string[]): Router {
  const give = (act: (request: Request) => unknown) => (request: Request, response: Response) => {
    response.set('Cache-Control', 'no-store').json(act(request) ?? {});
  };

  return Router()
    .use(express.text({ type: () => true }), (request, _response, next) => {
      request.body = readJson(request.body);
      next();
    })
    .post(
      '/reset',
      give(() => world.reset()),
    )
    .post(
      '/state',
      give(({ body }) => {
        const versions = Object.fromEntries(VERSIONS.map((name) => [name, anything]));
        const { c, n, ...extras } = readOrder(body, {
          c: orNull(record),
          n: orNull(record),
          ...versions,
        });
        Object.assign(world.stateExtras, extras);
        if (c !== undefined || n !== undefined) {
          world.show.direct({ c: c as JsonRecord | null, n: n as JsonRecord | null });
        }
        return world.show.state();
      }),
    )
    .post(
      '/file',
      give(({ body }) => {
        const order = readOrder(body, { path: text, merge: record }, ['path', 'merge']);
        const path = String(order.path);
        if (!world.files.read(path)) {
          throw wrongCall(
            `There is no file "${path}". Known are: ${world.files.names().join(', ')}.`,
          );
        }
        world.files.merge(path, order.merge as JsonRecord);
        delete world.stateExtras[announcedBy[path.replace(/^\d+\//, '')] ?? ''];
        return { version: world.files.version(path) };
      }),
    )
    .get(
      '/log',
      give(({ query }) => {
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
      give(({ body }) => planFailure(world, services, body)),
    )
    .post(
      '/expire',
      give(({ body }) => {
        const { userId } = readOrder(body, { userId: text });
        if (userId && !world.viewers.find(String(userId))) {
          throw wrongCall(`There is no viewer "${userId}".`);
        }
        world.tokens.expire(userId as string | undefined);
        world.subscriptions.endRefused();
      }),
    )
    .post(
      '/event',
      give(({ body }) => {
        const { field, payload } = readOrder(body, { field: text, payload: record }, [
          'field',
          'payload',
        ]);
        if (!subscriptionFields.includes(String(field))) {
          throw wrongCall(
            `Nobody can subscribe to "${field}". Known are: ${subscriptionFields.join(', ')}.`,
          );
        }
        applyEvent(world, String(field), payload as JsonRecord);
        world.subscriptions.publish(String(field), payload as JsonRecord);
      }),
    )
    .post(
      '/user',
      give(({ body }) => {
        const { userId } = directViewer(world, body);
        return { userId, ...world.tokens.issue(userId) };
      }),
    );
}

function readJson(text: string | undefined): unknown {
  try {
    return JSON.parse(text || '{}');
  } catch {
    throw wrongCall('The body is no JSON.');
  }
}

const FAILING_PATH = /^(?:(?:GET|HEAD|POST|PUT|PATCH|DELETE) )?\/([^/?\s]+)[^?\s]*$/;

function planFailure(world: World, services: string[], body: unknown) {
  const order = readOrder(
    body,
    { path: text, status: count, body: anything, times: count, delayMs: count, drop: truth },
    ['path'],
  ) as unknown as Partial<PlannedFailure> & { path: string };
  const [, service] = FAILING_PATH.exec(order.path) ?? [];
  if (!service) {
    throw wrongCall(
      '"path" must look like "/login/login" or "POST /login/login", without a query.',
    );
  }
  if (!services.includes(service)) {
    throw wrongCall(`There is no service "/${service}". Known are: ${services.join(', ')}.`);
  }
  if (order.status !== undefined && (order.status < 200 || order.status > 599)) {
    throw wrongCall('"status" must be from 200 to 599.');
  }
  if (order.body !== undefined && order.status === undefined) {
    throw wrongCall('A "body" needs a "status"; without one the true answer comes.');
  }
  if (order.times === 0) return world.failures.takeBack(order.path);
  world.failures.add({ times: 1, delayMs: 0, drop: false, ...order });
}
