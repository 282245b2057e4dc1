import { read, type Infer, type Shape } from '@/core/shapes';
import { Failure, failureCode } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';

const USUAL_LIMIT = 30_000;

export interface SendOptions extends Omit<RequestInit, 'signal'> {
  /** The time limit for the whole answer, in milliseconds. */
  limit?: number;
  /**
   * Whether an open screen may lack the answer, and must load again after a failure. By default each
   * GET is such a call. Set it to false if the call is repeated anyway.
   */
  isForScreen?: boolean;
}

/** A complete answer. */
export interface Reply {
  ok: boolean;
  status: number;
  text: string;
}

/** For services whose answers must not be cached. */
export const UNCACHED_JSON = {
  'Content-Type': 'application/json',
  'Cache-Control': 'no-cache, no-store, must-revalidate',
  cache: 'no-store',
  Pragma: 'no-cache',
  Expires: '0',
};

/** Whatever makes this promise reject, the call got no answer. */
export const unanswered = <Result>(call: Promise<Result>): Promise<Result> =>
  call.catch((cause) => {
    throw new Failure({ message: 'Network request failed', cause });
  });

/** What an answer with an error says. Each service has its code for an old token elsewhere. */
export function failureIn({ status, text }: Reply): Failure {
  const body = fromJson(text);
  const type = /invalid_token/i.test(text) ? 'INVALID_TOKEN' : failureCode(body);
  return new Failure({ type, status, body });
}

/**
 * Every request of the app goes through here. One that takes too long is aborted, and counts as a
 * call without an answer.
 */
function exchange<Whole>(
  url: string,
  { limit = USUAL_LIMIT, isForScreen: _isForScreen, ...options }: SendOptions,
  readWhole: (response: Response) => Promise<Whole>,
) {
  const abort = new AbortController();
  return unanswered(
    new Promise<Whole>((resolve, reject) => {
      const timer = setTimeout(() => {
        reject(new Error(`No answer within ${limit} ms.`));
        abort.abort();
      }, limit);
      const ask = async () => readWhole(await fetch(url, { ...options, signal: abort.signal }));
      ask()
        .finally(() => clearTimeout(timer))
        .then(resolve, reject);
    }),
  );
}

/** Whether a text is JSON without its end. Not every system or gateway notices that. */
const isCutOff = (text: string) => /^\s*[[{]/.test(text) && !/[\]}]/.test(text.trimEnd().slice(-1));

/** An answer that breaks off in the middle is none. */
export const send = (url: string, options: SendOptions = {}): Promise<Reply> =>
  exchange(url, options, async (response) => {
    const text = await response.text();
    if (isCutOff(text)) throw new Error('The answer has no end.');
    return { ok: response.ok, status: response.status, text };
  });

/** Reads a large file as bytes. A slow connection gets more time. */
export async function readBytes(url: string): Promise<Uint8Array> {
  const { status, bytes } = await exchange(url, { limit: 10 * USUAL_LIMIT }, async (response) => ({
    status: response.status,
    bytes: response.ok && new Uint8Array(await response.arrayBuffer()),
  }));
  if (!bytes) throw new Failure({ status });
  return bytes;
}

/** Reads a JSON file, but never from a cache, because it may have just been corrected. */
export async function readPastCaches<Of extends Shape>(
  address: string,
  shape: Of,
): Promise<Infer<Of>> {
  const { status, text } = await send(`${address}?nr=${Math.random()}`);
  if (status !== 200) throw new Failure({ status });
  return read(shape, fromJson(text));
}
