import { callSealed } from '@/backend/http/http';
import { UNCACHED_JSON } from '@/backend/http/send';
import type { Shape } from '@/core/shapes';
import { Failure } from '@/core/values/failures';

type Path = (string | number)[];

/**
 * An id may come from a link, and one like ".." would lead to another path. Here even a GET can
 * create or decline a game.
 */
function segment(part: string | number): string {
  if (['', '.', '..'].includes(String(part))) throw new Failure({ status: 404 });
  return encodeURIComponent(part);
}

const call = async <Of extends Shape>(
  path: Path,
  headers: Record<string, string>,
  shape?: Of,
  rest: { payload?: object; isForScreen?: boolean } = {},
) => callSealed('quiz', path.map(segment).join('/'), { headers, ...rest }, shape);

/**
 * For a GET that creates or declines a game. If it fails, the open screens lack no data, so they
 * needn't load again.
 */
export const CHANGE = { isForScreen: false };

/** The quiz service. Its failures show no prompt: each screen handles its own. */
export const quizApi = {
  get: <Of extends Shape>(path: Path, shape: Of, kind?: typeof CHANGE) =>
    call(path, UNCACHED_JSON, shape, kind),
  getTransient: <Of extends Shape>(path: Path, shape: Of, kind?: typeof CHANGE) =>
    call(path, {}, shape, kind),
  postTransient: <Of extends Shape = Shape>(path: Path, payload: object, shape?: Of) =>
    call(path, { 'Content-Type': 'application/json' }, shape, { payload }),
};
