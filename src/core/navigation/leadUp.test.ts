/*
 * Builds a real history from each row's paths, hands it to `leadUp` through `setHistory`, and
 * compares the entries up to the current one with those expected.
 */
import { unchecked } from '../values/unchecked';
import { setHistory } from './globalHistory';
import { createHistory } from './history';
import { leadUp } from './leadUp';

test.each([
  ['/feed /quiz /quiz/initrandom /quiz/result/7', '/quiz', '/feed /quiz'],
  ['/feed /quiz/result/7', '/quiz', '/feed /quiz'],
  ['/feed /groups/7/isChat /groups/7/settings', '/groups/7', '/feed /groups/7'],
  ['/prediction/start /prediction/3', '/prediction/start', '/prediction/start'],
  ['/feed/init /survey/1', '/', '/feed/init'],
  ['/vote /survey/1', '/', '/vote /'],
])('from the end of %s up to %s', (way, up, left) => {
  const history = createHistory();
  const { entries, go, push, replace } = history;
  const lead = () => setHistory(unchecked({ entries, location: history.location, navigate }));
  function navigate(to: string | number) {
    if (typeof to === 'number') go(to);
    else replace(to);
    lead();
  }
  // The first path replaces the "/" with which a new history begins.
  way.split(' ').forEach((path, at) => (at ? push(path) : replace(path)));
  lead();
  leadUp(up);
  // Going back keeps the entries ahead: in the chat row, "/groups/7/settings" still follows
  // "/groups/7", so the list is cut at `index`.
  const paths = entries.slice(0, history.index + 1).map(({ pathname }) => pathname);
  expect(paths.join(' ')).toBe(left);
});
