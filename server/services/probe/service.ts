import { Router } from 'express';
import type { Service } from '../../service';

/** Answers, so that the app knows that it has a connection. */
export const probe: Service = { routes: { probe: routes } };

function routes(): Router {
  return Router().get('/', (_, response) => {
    response.set('Cache-Control', 'no-store').end();
  });
}
