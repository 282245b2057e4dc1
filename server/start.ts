import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import express, { type ErrorRequestHandler } from 'express';
import type { Message } from './contest/outbox';
import { controlSurface } from './control/control';
import { serveRealtime } from './graphql/realtime';
import { subscriptionRules } from './graphql/shares';
import { reset } from './reset';
import type { Service } from './service';
import { services as allServices } from './services';
import { answer } from './wire/answer';
import { crossOrigin } from './wire/crossOrigin';
import { localOnly } from './wire/localOnly';
import { servePage } from './wire/page';
import { receive } from './wire/receive';
import { notFound, Refusal } from './wire/refusal';
import { World } from './world';

interface Options {
  /** 0 takes any free port. */
  port: number;
  /** The folder of the exported browser build. */
  page?: string;
  /** Called for every code and link that the services "send". */
  onSent?: (message: Message) => void;
  services?: Service[];
}

export async function startBackend({ port, page, onSent, services = allServices }: Options) {
  if (!(port >= 0 && port < 65536)) throw new Error(`${port} is no port. Choose one with PORT=…`);
  const world: World = new World(
    subscriptionRules(services, () => world),
    onSent,
  );
  reset(world, services);
  const app = express().disable('x-powered-by').disable('etag').use(crossOrigin);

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
  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      const problem = error.code === 'EADDRINUSE' ? 'is in use' : "can't be opened";
      reject(new Error(`Port ${port} ${problem}. Choose another with PORT=…`));
    });
    server.listen(port, resolve);
  });

  const closeRealtime = serveRealtime(server, world);

  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: async () => {
      world.clear();
      closeRealtime();
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      await closed;
    },
  };
}

/** Answers every error in the form of the services. Only the developer sees its cause. */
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
