/*
 * Checks that only whole parts between slashes count: `..a` may stay, but `..`, `.` and an empty
 * part are refused.
 */
import { checkPath } from './checkPath';

test.each(['a.json', 'locales/se_sv/se_sv.json', '..a/b..', 'åäö 1.png'])('takes "%s"', (path) => {
  expect(checkPath(path)).toBe(path);
});

test.each(['', '/etc/x', '..', '../x', 'a/../../x', 'a/./b', 'a//b', 'a/', 'file:///x'])(
  'refuses "%s"',
  (path) => {
    expect(() => checkPath(path)).toThrow();
  },
);
