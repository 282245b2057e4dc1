import { read, type Infer, type Shape } from '@/core/shapes';
import { Failure, failureCode } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { ask } from '@/device/network/ask';
import type { AskOptions, Reply } from '@/device/network/ask.types';

const USUAL_LIMIT = 30_000;

export interface SendOptions extends Omit<AskOptions, 'signal'> {
  /** The time limit for the whole answer, in milliseconds. */
  limit?: number;
  /**
   * Whether an open screen needs the answer. After a failure, the open screens then load again. By
   * default, this is true for each GET. Pass false if the call is repeated anyway. Pass
   * `untilRefused` if the service may refuse the call every time: after a few refusals, the app
   * stops asking.
   */
  isForScreen?: boolean | 'untilRefused';
}

export const UNCACHED_JSON = {
  'Content-Type': 'application/json',
  'Cache-Control': 'no-cache, no-store, must-revalidate',
  cache: 'no-store',
  Pragma: 'no-cache',
  Expires: '0',
};

/** If the promise rejects, for whatever reason, the call counts as one without an answer. */
export const orNoAnswer = <Result>(call: Promise<Result>): Promise<Result> =>
  call.catch((cause) => {
    throw new Failure({ message: 'Network request failed', cause });
  });

/**
 * The failure that an answer reports. The services put INVALID_TOKEN into different fields, so this
 * searches the whole text.
 */
export function failureIn({ status, text }: Reply): Failure {
  const body = fromJson(text);
  const type = /invalid_token/i.test(text) ? 'INVALID_TOKEN' : failureCode(body);
  return new Failure({ type, status, body });
}

/**
 * If a time limit ends more than `OVERSLEPT` too late, the phone has slept. An answer may have come
 * meanwhile, so the call gets `TIME_TO_HEAR` to receive it.
 */
const OVERSLEPT = 1000;
const TIME_TO_HEAR = 2000;

/** Calls `end` after the limit. Returns a function that prevents it. */
function limited(limit: number, end: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const begin = (time: number) => {
    const due = Date.now() + time;
    timer = setTimeout(() => {
      if (Date.now() - due < OVERSLEPT) end();
      else begin(TIME_TO_HEAR);
    }, time);
  };
  begin(limit);
  return () => clearTimeout(timer);
}

/**
 * Whether a text is JSON that was cut off on its way. Not every phone or gateway reports that as a
 * failure.
 */
function isCutOff(text: string): boolean {
  const whole = text.trim();
  const end = { '{': '}', '[': ']' }[whole[0]];
  return !!end && !whole.endsWith(end);
}

/**
 * A call that takes too long, or whose answer breaks off in the middle, counts as one without an
 * answer.
 */
export const send = (
  url: string,
  { limit = USUAL_LIMIT, isForScreen: _isForScreen, ...options }: SendOptions = {},
): Promise<Reply> =>
  orNoAnswer(
    new Promise((resolve, reject) => {
      const abort = new AbortController();
      const stop = limited(limit, () => {
        reject(new Error(`No answer within ${limit} ms.`));
        abort.abort();
      });
      const askForAll = async () => {
        const reply = await ask(url, { ...options, signal: abort.signal });
        if (isCutOff(reply.text)) throw new Error('The answer has no end.');
        return reply;
      };
      askForAll().finally(stop).then(resolve, reject);
    }),
  );

/** Reads a JSON file, but never from a cache, because it may have just been corrected. */
export async function readUncached<Of extends Shape>(
  address: string,
  shape: Of,
): Promise<Infer<Of>> {
  const { status, text } = await send(`${address}?nr=${Math.random()}`);
  if (status !== 200) throw new Failure({ status });
  return read(shape, fromJson(text));
}
