/*
 * Puts errors whose messages hold personal details through `describeError` and searches the whole
 * result as JSON, so a leak in any field fails. The second test checks that a message without such
 * details comes through unchanged.
 */
import { describeError } from './describeError';

const secrets = [
  ['a parser that quotes', `Unexpected token 'h', "hemlig da"... is not valid JSON`, 'hemlig'],
  ['an address', 'No user lo@kvintora.example here', 'lo@'],
  ['a query', 'GET https://x.example/friends?q=Tuva+Ek failed', 'Tuva'],
  ['a token', 'Refused: eyJhbGciOiJub25lIn0.eyJzdWIiOiJsbyJ9.c2ln', 'eyJ'],
  ['a phone number', 'Bad input 070-174 06 05', '174'],
];

test.each(secrets)('a report leaves out %s', (_, message, secret) => {
  const thrown = new Error(message);
  const report = JSON.stringify(describeError(thrown));
  // The stack holds the secret too, so the frames must be filtered as well as the message.
  expect(thrown.stack).toContain(secret);
  expect(report).not.toContain(secret);
});

test('a report keeps what leads to the fault', () => {
  const thrown = new TypeError("Cannot read properties of undefined (reading 'competitions')");
  const { name, message, frames } = describeError(thrown);
  expect(name).toBe('TypeError');
  expect(message).toBe(thrown.message);
  expect(frames[0]).toContain('describeError.test');
});
