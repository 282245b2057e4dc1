import { parentPort, Worker } from 'node:worker_threads';

/** Drawing on a thread of its own, so that no vote waits for a picture. */

type Delivery<Work> = { number: number } & ({ work: Work } | { failure: unknown });

/** Gives the way to order from a module that `takesOrders`. Its thread starts with the first one. */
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
    // Nobody waits for it when the backend ends.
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

/** The thread's own end. */
export function takesOrders<Order, Work>(make: (order: Order) => Work | Promise<Work>): void {
  const deliver = (delivery: Delivery<Work>) => parentPort?.postMessage(delivery);
  parentPort?.on('message', ({ number, order }: { number: number; order: Order }) => {
    Promise.resolve(order)
      .then(make)
      .then((work) => deliver({ number, work }))
      .catch((failure) => deliver({ number, failure }));
  });
}
