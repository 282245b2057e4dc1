import { exchangeSealed } from '@/backend/http/http';
import { isRefusal as isRefused } from '@/backend/http/responseError';
import { UNCACHED_JSON } from '@/backend/http/send';
import type { Shape } from '@/core/shapes';

type Path = (string | number)[];

class NoSuchPath extends Error {}

/**
 * Ids come from links, and even a GET can create or decline a game. So an id must not lead to
 * another call.
 */
function segment(part: string | number): string {
  if (['', '.', '..'].includes(String(part))) throw new NoSuchPath();
  return encodeURIComponent(part);
}

const call = async <Of extends Shape>(
  path: Path,
  headers: Record<string, string>,
  shape?: Of,
  payload?: object,
) => exchangeSealed('quiz', path.map(segment).join('/'), { headers, payload }, shape);

/** The quiz service. Its failures show no prompt: each screen handles its own. */
export const quizApi = {
  get: <Of extends Shape>(path: Path, shape: Of) => call(path, UNCACHED_JSON, shape),
  getTransient: <Of extends Shape>(path: Path, shape: Of) => call(path, {}, shape),
  postTransient: <Of extends Shape = Shape>(path: Path, payload: object, shape?: Of) =>
    call(path, { 'Content-Type': 'application/json' }, shape, payload),
};

/** Whether asking again is useless. */
export const isRefusal = (failure: unknown): boolean =>
  failure instanceof NoSuchPath || isRefused(failure);
