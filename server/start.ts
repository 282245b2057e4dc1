import { createServer } from 'node:http';
import express, { type ErrorRequestHandler } from 'express';
import type { Message } from './contest/outbox';
import { controlSurface } from './control/control';
import { serveRealtime } from './graphql/realtime';
import { heritageOf, inherit, type Heritage } from './heritage';
import { newWorld, reset } from './reset';
import type { Service } from './service';
import { services as allServices } from './services';
import { answer } from './wire/answer';
import { crossOrigin } from './wire/crossOrigin';
import { listen } from './wire/listen';
import { localOnly } from './wire/localOnly';
import { servePage } from './wire/page';
import { receive } from './wire/receive';
import { notFound, Refusal } from './wire/refusal';

interface Options {
  /** 0 takes any free port. */
  port: number;
  /** The folder of the exported browser build. */
  page?: string;
  /** Called for every code and link that the services "send". */
  onSent?: (message: Message) => void;
  services?: Service[];
  /** The data of a backend that this one replaces. */
  heritage?: Heritage;
}

export async function startBackend({
  port,
  page,
  onSent,
  services = allServices,
  heritage,
}: Options) {
  const world = newWorld(services, onSent);
  if (heritage) inherit(world, services, heritage);
  else reset(world, services);
  const app = express().disable('x-powered-by').disable('etag').use(crossOrigin(world.contract));
  // `npm run dev` passes calls on to the backend, and names the real caller in a header. Believe
  // that header only if it comes from this computer.
  app.set('trust proxy', 'loopback');

  const routes = services.flatMap((service) => Object.entries(service.routes ?? {}));
  const bases = [...new Set(routes.map(([base]) => base))];
  const paths = bases.map((base) => `/${base}`);
  app.use('/control', localOnly, controlSurface(world, services, bases));
  app.use(paths, receive(world));
  for (const [base, route] of routes) app.use(`/${base}`, route(world, services));
  app.use(paths, () => {
    throw notFound();
  });
  if (page) app.use(servePage(page));
  app.use(() => {
    throw notFound();
  });
  app.use(tellFailure);

  const server = createServer(app);
  const opened = await listen(server, port);
  const closeRealtime = serveRealtime(server, world);

  return {
    address: `http://localhost:${opened}`,
    port: opened,
    /** How the paths of the services begin, such as "/vote". */
    paths,
    heritage: () => heritageOf(world, services),
    close: async () => {
      world.clear();
      closeRealtime();
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      await closed;
    },
  };
}

/**
 * Answers an error as the services do, with a `type`. The cause of an unexpected error appears only
 * in the terminal.
 */
const tellFailure: ErrorRequestHandler = (error, request, response, _next) => {
  if (response.headersSent) return void request.socket.destroy();
  if (error instanceof Refusal) return answer(request, response, error.body, error.status);
  const status = Number(error?.status) || 500;
  if (status >= 500) console.error(error);
  answer(
    request,
    response,
    { type: status < 500 ? 'INVALID_REQUEST' : 'INTERNAL_SERVER_ERROR' },
    status,
  );
};
