/*
 * Checks that `canOpen` goes by the start of an address, in upper or lower case: `https:` further
 * back doesn't count.
 */
import { canOpen } from './canOpen';

test.each([
  ['https://kvintora.example/a', true],
  ['MAILTO:hjalp@kvintora.example', true],
  ['tel:112', true],
  ['javascript:alert(1)', false],
  [' javascript:alert(1)//https://x', false],
  ['intent://x#Intent;scheme=https;end', false],
  ['file:///etc/passwd', false],
  ['/vote', false],
])('%s', (address, allowed) => {
  expect(canOpen(address)).toBe(allowed);
});
