import { parentPort } from 'node:worker_threads';
import { render } from '../tools/drawing';
import type { Act } from './acts';
import { portrait, type Framing } from './portrait';

export interface Order {
  order: number;
  act: Act;
  framing: Framing;
  width: number;
}

export interface Delivery {
  order: number;
  picture?: Uint8Array;
  failure?: unknown;
}

const deliver = (delivery: Delivery) => parentPort?.postMessage(delivery);

parentPort?.on('message', ({ order, act, framing, width }: Order) => {
  Promise.resolve()
    .then(() => render(portrait(act, framing, width), 'portrait.jpg'))
    .then((picture) => deliver({ order, picture }))
    .catch((failure) => deliver({ order, failure }));
});
