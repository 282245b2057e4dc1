/*
 * Checks how `mailParts` splits a text. `linked` writes the parts as one string, with bars between
 * them and angle brackets around an address.
 */
import { mailParts } from './mailParts';

const linked = (text: string) =>
  mailParts(text)
    .map(({ text: part, isAddress }) => (isAddress ? `<${part}>` : part))
    .join('|');

// In the last row, the second address contains the first one, but no link may begin inside it.
test.each([
  ['Ingen adress här.', 'Ingen adress här.'],
  ['Skriv till hjalp@a.test.', 'Skriv till |<hjalp@a.test>|.'],
  ['hjalp@a.test', '<hjalp@a.test>'],
  ['hjalp@a.test eller hjalp@a.test', '<hjalp@a.test>| eller |<hjalp@a.test>'],
  ['hjalp@a.test eller bo@b.test', '<hjalp@a.test>| eller bo@b.test'],
  ['bo@b.test eller ebo@b.test', '<bo@b.test>| eller ebo@b.test'],
])('%s', (text, expected) => {
  expect(linked(text)).toBe(expected);
});
