/*
 * Pins down how a `Failure` gets its meaning: a known code decides first, then the status, and
 * with neither there was no answer. The second test covers renamed failures, reports and foreign
 * values.
 */
import { unchecked } from './unchecked';
import { Failure, meaningOf, renamed, type Meaning } from './failures';

// Codes are looked up in upper case, so `UnauthorizedException` is found. `INTERNAL_SERVER_ERROR`
// stays `later` despite its 400, while an unlisted code means `no` even with a 200.
test.each<[string, ConstructorParameters<typeof Failure>[0], Meaning]>([
  ['a refused call', { type: 'NOT_YOUR_TURN', status: 409 }, 'no'],
  ['a refusal without a code', { status: 404 }, 'no'],
  ['a code in an answer that seemed to work', { type: 'INVALID_DEMOGRAPHIC', status: 200 }, 'no'],
  ['an old token', { type: 'INVALID_TOKEN', status: 401 }, 'signIn'],
  ['an old token for GraphQL', { type: 'UnauthorizedException', status: 401 }, 'signIn'],
  ['somebody who knows no token', { status: 401 }, 'later'],
  ['too many calls', { type: 'TOO_MANY_REQUESTS', status: 429 }, 'later'],
  ['a gateway with too many calls', { status: 429, body: '<h1>Too Many Requests</h1>' }, 'later'],
  ['a broken service', { type: 'INTERNAL_SERVER_ERROR', status: 400 }, 'later'],
  ['a service that breaks in its own words', { type: 'NULL_POINTER', status: 500 }, 'later'],
  ['a gateway', { status: 504 }, 'later'],
  ['a page of somebody in between', { status: 200, body: '<h1>Welcome</h1>' }, 'later'],
  ['no connection', {}, 'noAnswer'],
])('%s', (_, facts, meaning) => {
  expect(meaningOf(new Failure(facts))).toBe(meaning);
});

test('another code changes the text, not the meaning', () => {
  // Judged afresh, a code without a status would mean `no`, so `renamed` must hand on the old
  // meaning.
  const lost = renamed(new Failure(), 'INVALID_TERMS_VERSION');
  expect(lost).toMatchObject({ type: 'INVALID_TERMS_VERSION', meaning: 'noAnswer' });
  expect(meaningOf([lost, 'area', 'operation'])).toBe('noAnswer');
  expect(meaningOf(unchecked({ type: 'anything' }))).toBe('later');
});
