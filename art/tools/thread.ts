import { parentPort, Worker } from 'node:worker_threads';

/** Draws on another thread, so that no vote has to wait for a picture. */

type Delivery<Work> = { number: number } & ({ work: Work } | { failure: unknown });

/**
 * Returns a function that sends orders to a module with `takesOrders`. Its thread starts with the
 * first order.
 */
export function threadOf<Order, Work>(module: string): (order: Order) => Promise<Work> {
  const waiting = new Map<number, (delivery: Delivery<Work>) => void>();
  let thread: Worker | undefined;
  let orders = 0;

  function startThread(): Worker {
    const started = new Worker(module, { execArgv: ['--require', require.resolve('tsx/cjs')] });
    started.on('message', (delivery: Delivery<Work>) => {
      waiting.get(delivery.number)?.(delivery);
      waiting.delete(delivery.number);
    });
    started.on('error', (failure) => {
      thread = undefined;
      waiting.forEach((settle, number) => settle({ number, failure }));
      waiting.clear();
    });
    // The backend may end without waiting for the thread.
    started.unref();
    return started;
  }

  return (order) => {
    const number = ++orders;
    thread ??= startThread();
    thread.postMessage({ number, order });
    return new Promise((resolve, reject) =>
      waiting.set(number, (delivery) =>
        'work' in delivery ? resolve(delivery.work) : reject(delivery.failure),
      ),
    );
  };
}

/** Call it in the thread's own module, to answer the orders. */
export function takesOrders<Order, Work>(make: (order: Order) => Work | Promise<Work>): void {
  const deliver = (delivery: Delivery<Work>) => parentPort?.postMessage(delivery);
  parentPort?.on('message', ({ number, order }: { number: number; order: Order }) => {
    Promise.resolve(order)
      .then(make)
      .then((work) => deliver({ number, work }))
      .catch((failure) => deliver({ number, failure }));
  });
}
