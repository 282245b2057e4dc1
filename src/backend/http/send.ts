import { read, type Infer, type Shape } from '@/core/shapes';
import { fromJson } from '@/core/values/fromJson';

const USUAL_LIMIT = 30_000;

export interface SendOptions extends Omit<RequestInit, 'signal'> {
  /** Milliseconds until the whole answer has to be there. */
  limit?: number;
}

/** An answer that has arrived whole. */
export interface Reply {
  ok: boolean;
  status: number;
  text: string;
}

const DEAD_NETWORK = 'Network request failed';

/** Every platform words a dead network differently; the whole app knows it by this one text. */
export const sameWords = <Result>(call: Promise<Result>): Promise<Result> =>
  call.catch((cause) => {
    throw new TypeError(DEAD_NETWORK, { cause });
  });

async function exchange(url: string, options: RequestInit): Promise<Reply> {
  const response = await fetch(url, options);
  return { ok: response.ok, status: response.status, text: await response.text() };
}

/**
 * Every request that leaves the app goes through here. One that outlives its limit is aborted, and
 * counts as a dead network.
 */
export function send(url: string, { limit = USUAL_LIMIT, ...options }: SendOptions = {}) {
  const abort = new AbortController();
  return sameWords(
    new Promise<Reply>((resolve, reject) => {
      const timer = setTimeout(() => {
        reject(new Error(`No answer within ${limit} ms.`));
        abort.abort();
      }, limit);
      exchange(url, { ...options, signal: abort.signal })
        .finally(() => clearTimeout(timer))
        .then(resolve, reject);
    }),
  );
}

/** Reads a JSON file past every cache: it may have been corrected a minute ago. */
export async function readPastCaches<Of extends Shape>(
  address: string,
  shape: Of,
): Promise<Infer<Of>> {
  const { status, text } = await send(`${address}?nr=${Math.random()}`);
  if (status !== 200) throw new Error(`A file was answered with status ${status}.`);
  return read(shape, fromJson(text));
}
