/*
 * Checks that `isRefusal` tells a judgement on the call itself from trouble that may pass. The
 * code decides first, then the status, so a 401 with INVALID_TOKEN gives false although a bare 404
 * gives true.
 */
import { isRefusal, ResponseError } from './responseError';

/**
 * Bodies come as JSON text or already parsed, and the code must be found in both.
 */
const answered = (status: number, body: unknown = '') =>
  new ResponseError({ ok: false, status, text: '' }, body);

test.each<[string, unknown, boolean]>([
  ['a refused call', answered(409, '{"type":"NOT_YOUR_TURN"}'), true],
  ['a refusal without a code', answered(404), true],
  ['the code alone, as encrypted calls reject', { type: 'INVALID_DEMOGRAPHIC' }, true],
  ['an old token', answered(401, { type: 'INVALID_TOKEN' }), false],
  ['a sign-in that has ended', { type: 'INVALID_GRANT', status: 401 }, false],
  ['too many calls', answered(429, { type: 'TOO_MANY_REQUESTS' }), false],
  ['a gateway with too many calls', answered(429, '<h1>Too Many Requests</h1>'), false],
  ['a broken service', { type: 'INTERNAL_SERVER_ERROR' }, false],
  ['a gateway', answered(504, '<h1>Time-out</h1>'), false],
  ['no connection', new TypeError('Network request failed'), false],
])('%s', (_, failure, expected) => {
  expect(isRefusal(failure)).toBe(expected);
});
