import { callSealed } from '@/backend/http/http';
import { UNCACHED_JSON } from '@/backend/http/send';
import type { Shape } from '@/core/shapes';
import { Failure } from '@/core/values/failures';

type Path = (string | number)[];

/**
 * Ids come from links, and even a GET can create or decline a game. So an id must not lead to
 * another call.
 */
function segment(part: string | number): string {
  if (['', '.', '..'].includes(String(part))) throw new Failure({ status: 404 });
  return encodeURIComponent(part);
}

const call = async <Of extends Shape>(
  path: Path,
  headers: Record<string, string>,
  shape?: Of,
  rest: { payload?: object; isChange?: boolean } = {},
) => callSealed('quiz', path.map(segment).join('/'), { headers, ...rest }, shape);

/** The quiz service. Its failures show no prompt: each screen handles its own. */
export const quizApi = {
  get: <Of extends Shape>(path: Path, shape: Of) => call(path, UNCACHED_JSON, shape),
  /** A GET all the same. */
  change: <Of extends Shape>(path: Path, shape: Of) =>
    call(path, UNCACHED_JSON, shape, { isChange: true }),
  getTransient: <Of extends Shape>(path: Path, shape: Of) => call(path, {}, shape),
  postTransient: <Of extends Shape = Shape>(path: Path, payload: object, shape?: Of) =>
    call(path, { 'Content-Type': 'application/json' }, shape, { payload }),
};
