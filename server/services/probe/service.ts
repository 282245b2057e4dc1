import { Router } from 'express';
import type { Service } from '../../service';
import { withHeaders } from '../../wire/contract';

/** Answers, so that the app knows that it has a connection. */
export const probe: Service = {
  calls: withHeaders('', { 'GET /probe': {} }),
  routes: { probe: routes },
};

function routes(): Router {
  return Router().get('/', (_, response) => {
    response.set('Cache-Control', 'no-store').end();
  });
}
