import { Router } from 'express';

/** Tells the app that the network reaches further than the phone. */
export function probeService(): Router {
  return Router().get('/', (_, response) => {
    response.set('Cache-Control', 'no-store').end();
  });
}
