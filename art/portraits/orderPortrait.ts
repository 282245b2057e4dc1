import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { Act } from './acts';
import type { Framing } from './portrait';
import type { Delivery, Order } from './portraitThread';

const waiting = new Map<number, (delivery: Delivery) => void>();
let thread: Worker | undefined;
let orders = 0;

function startThread(): Worker {
  const started = new Worker(join(__dirname, 'portraitThread.ts'), {
    execArgv: ['--require', require.resolve('tsx/cjs')],
  });
  started.on('message', (delivery: Delivery) => {
    waiting.get(delivery.order)?.(delivery);
    waiting.delete(delivery.order);
  });
  started.on('error', (failure) => {
    thread = undefined;
    waiting.forEach((settle, order) => settle({ order, failure }));
    waiting.clear();
  });
  // Nobody waits for it when the backend ends.
  started.unref();
  return started;
}

/** Has an act drawn on a thread of its own, so that no vote waits for a picture. */
export function orderPortrait(act: Act, framing: Framing, width: number): Promise<Buffer> {
  const order = ++orders;
  thread ??= startThread();
  thread.postMessage({ order, act, framing, width } satisfies Order);
  return new Promise((resolve, reject) =>
    waiting.set(order, ({ picture, failure }) =>
      picture ? resolve(Buffer.from(picture)) : reject(failure),
    ),
  );
}
