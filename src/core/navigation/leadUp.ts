import { getHistory, historyEntry } from './globalHistory';

/**
 * The pages below `path` through which the viewer has just come are removed from the history, so
 * that going back doesn't lead down again.
 */
export function leadUp(
  path: string,
  isBelow = (pathname: string) => pathname.startsWith(`${path}/`),
): void {
  const { navigate } = getHistory();
  // "/" redirects to the start page, so look for that page's own path in the history.
  const goal = path === '/' ? '/feed/init' : path;
  const before = (back: number) => historyEntry(back)?.pathname ?? '';
  let back = 1;
  while (before(back) !== goal && isBelow(before(back))) back += 1;
  if (before(back) === goal) return void navigate?.(-back);
  if (back > 1) void navigate?.(1 - back);
  void navigate?.(path, { replace: true });
}
