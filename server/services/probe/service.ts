import { Router } from 'express';
import type { Service } from '../../service';

/** Tells the app that the network reaches further than the phone. */
export const probe: Service = { routes: { probe: routes } };

function routes(): Router {
  return Router().get('/', (_, response) => {
    response.set('Cache-Control', 'no-store').end();
  });
}
