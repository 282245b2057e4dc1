/*
 * Pins the edges of both helpers: 24 characters pass, 25 fail, and an empty name is accepted.
 */
import { inOneLine, isGroupName } from './typing';

test.each([
  ['Kör & kaffe 2!', true],
  ['', true],
  ['W'.repeat(24), true],
  ['W'.repeat(25), false],
  ['Klass 10', false],
  ['Vi.', false],
  ['Vi, ni', false],
  ['Café', false],
])('"%s" as a name: %s', (name, isTaken) => expect(isGroupName(name)).toBe(isTaken));

test('a mission has no line breaks', () => expect(inOneLine('a\r\nb\nc\r')).toBe('abc'));
