/*
 * Puts personal data into the message of a report and searches the whole JSON of what `anonymous`
 * returns for it. The last test guards the other side: the error's type, message and line must
 * survive.
 */
import { anonymous } from './anonymous';

const secrets = [
  ['a parser that quotes', `Unexpected token 'h', "hemlig da"... is not valid JSON`, 'hemlig'],
  ['an address', 'No user lo@kvintora.example here', 'lo@'],
  ['a query', 'GET https://x.example/friends?q=Tuva+Ek failed', 'Tuva'],
  ['a path', 'GET https://x.example/users/tuva/friends failed', 'tuva'],
  ['a body', 'Refused {votes: [hemlig]}', 'hemlig'],
  ['a token', 'Refused: eyJhbGciOiJub25lIn0.eyJzdWIiOiJsbyJ9.c2ln', 'eyJ'],
  ['a phone number', 'Bad input 070-174 06 05', '174'],
];

const reportOf = (value: string) => ({
  type: undefined,
  exception: {
    values: [
      {
        type: 'TypeError',
        value,
        stacktrace: { frames: [{ filename: 'app.js?to=lo', lineno: 7 }] },
      },
    ],
  },
});

test.each(secrets)('a report leaves out %s', (_, message, secret) => {
  // These fields hold the same message, but `anonymous` doesn't copy them. So each row tests both
  // the cleaned text and the fields left out.
  const told = { user: { email: message }, extra: { message }, breadcrumbs: [{ message }] };
  expect(JSON.stringify(anonymous({ ...reportOf(message), ...told }))).not.toContain(secret);
});

test('a report keeps what leads to the fault', () => {
  // The patterns look for double quotes, so a property's name in single quotes stays readable.
  const value = "Cannot read properties of undefined (reading 'competitions')";
  expect(anonymous(reportOf(value)).exception?.values).toEqual([
    { type: 'TypeError', value, stacktrace: { frames: [{ filename: 'app.js', lineno: 7 }] } },
  ]);
});
