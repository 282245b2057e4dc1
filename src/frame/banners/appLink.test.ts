/*
 * Pins the path for plain, renamed and empty links, with or without a slash at the end, and for
 * links elsewhere.
 */
import { pathOfAppLink } from './appLink';

test.each([
  ['app://vote', '/vote'],
  ['app://account/', '/account'],
  ['app://account/rewards/true', '/account/rewards/true'],
  ['app://tippa/4', '/prediction/4'],
  ['app://start-field/5', '/gamestate/5'],
  ['app://', ''],
  ['https://kvintora.example/vote', ''],
  [false, ''],
] as const)('%s leads to "%s"', (link, path) => {
  expect(pathOfAppLink(link)).toBe(path);
});
