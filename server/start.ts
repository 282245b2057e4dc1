import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import express, { type ErrorRequestHandler } from 'express';
import type { Message } from './contest/outbox';
import { controlSurface } from './control/control';
import { serveRealtime } from './graphql/realtime';
import { graphqlService } from './graphql/service';
import { accountService } from './services/account/service';
import { clipsService } from './services/clips/service';
import { friendsService } from './services/friends/service';
import { i18nService } from './services/i18n/service';
import { imagesService } from './services/images/service';
import { loginService } from './services/login/service';
import { metadataService } from './services/trophies/metadata';
import { palvoService } from './services/palvo/service';
import { probeService } from './services/probe/service';
import { staticService } from './services/static/service';
import { tavoService } from './services/tavo/service';
import { themesService } from './services/themes/service';
import { voteService } from './services/vote/service';
import { answer } from './wire/answer';
import { crossOrigin } from './wire/crossOrigin';
import { localOnly } from './wire/localOnly';
import { servePage } from './wire/page';
import { receive } from './wire/receive';
import { notBuilt, notFound, Refusal } from './wire/refusal';
import { World } from './world';

const services = {
  static: staticService,
  vote: voteService,
  login: loginService,
  account: accountService,
  friends: friendsService,
  tavo: tavoService,
  palvo: palvoService,
  i18n: i18nService,
  graphql: graphqlService,
  images: imagesService,
  themes: themesService,
  clips: clipsService,
  metadata: metadataService,
  probe: probeService,
};

/** The app knows their addresses already. */
const notYetBuilt = ['prediction', 'survey', 'groups', 'cards', 'cardfiles', 'quiz', 'liveblog'];

interface Options {
  /** 0 takes any free one. */
  port: number;
  /** The folder of the exported browser build. */
  page?: string;
  /** Told of every code and link that the services "send". */
  onSent?: (message: Message) => void;
}

export async function startBackend({ port, page, onSent }: Options) {
  if (!(port >= 0 && port < 65536)) throw new Error(`${port} is no port. Choose one with PORT=…`);
  const world = new World(onSent);
  const app = express().disable('x-powered-by').disable('etag').use(crossOrigin);

  const bases = [...Object.keys(services), ...notYetBuilt];
  app.use('/control', localOnly, controlSurface(world, bases));
  for (const [base, service] of Object.entries(services)) {
    app.use(`/${base}`, receive(world), service(world), () => {
      throw notFound();
    });
  }
  for (const base of notYetBuilt) {
    app.use(`/${base}`, receive(world), () => {
      throw notBuilt(base);
    });
  }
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
      world.failures.clear();
      closeRealtime();
      const closed = new Promise((resolve) => server.close(resolve));
      server.closeAllConnections();
      await closed;
    },
  };
}

/** Every failure is an answer in the services' own form; its cause is for the developer alone. */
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
