/*
 * Fixes which forms pass as a new address, and from which length a link yields a code.
 */
import { codeIn, isValidAddress } from './rules';

test.each([
  ['x@[1.2.3.4]', true],
  ['a+b@x.se', true],
  ['å@x.se', true],
  ['"a b"@x.se', true],
  ['a@ö.se', false],
  ['a@x_y.se', false],
  ['a@b.c', false],
  ['a..b@x.se', false],
  ['a\\b@x.se', false],
  ['ny@kvintora', false],
])('%s as a new address: %p', (address, passes) => expect(isValidAddress(address)).toBe(passes));

// Both links end in '/12ab', and the padding only sets their length.
test('a link carries a code from 41 characters on', () => {
  expect(codeIn('/12ab'.padStart(40, 'x'))).toBeNull();
  expect(codeIn('/12ab'.padStart(41, 'x'))).toBe('12ab');
});
