/*
 * Checks the encrypted envelopes, the Base64 beneath them and the digests. A fixed answer and ones
 * made by `sealed` go through `decrypt`, and damaged texts must make it throw. What `encrypt`
 * makes is only parsed and measured here, not opened again.
 */
import { decrypt, encrypt, genSHA256, genSHA3512 } from './envelope';
import { fromBase64, toBase64 } from './base64';
import { sealed } from '@/app/testing/fakeServices';

const ANSWER =
  '{"c":"misBGNynyTiPwePWsx0Kw159lAszbanFq0dEE6p56SbJ","e":"pOCSkrZRwni5dyxWn1-puxPZBrRqtoyd-dwrRAn4ogk=","n":"BAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQE"}';

test('an answer of the backend opens', () => {
  expect(decrypt(ANSWER)).toEqual({ ok: 1, s: 'å' });
  const big = { names: Array.from({ length: 5000 }, (_, at) => `Åsa 🎤 ${at}`) };
  expect(decrypt(sealed(big))).toEqual(big);
});

test.each([
  ['a changed letter', ANSWER.replace('misB', 'misC')],
  ['plain JSON', '{"type":"DB_ERROR"}'],
  ['no JSON', '<html>'],
  ['another alphabet', ANSWER.replace('1-pu', '1+pu')],
])('%s does not open', (_what, text) => {
  expect(() => decrypt(text)).toThrow();
});

test('each request is sealed under a pair and a nonce of its own', () => {
  const [one, other] = [JSON.parse(encrypt({})), JSON.parse(encrypt({}))];
  expect(Object.keys(one)).toEqual(['c', 'e', 'n']);
  // `{}` is two bytes, and the box adds 16 for its authenticator: 18 bytes make 24 digits. The
  // public key's 32 bytes make 44 with padding, and the nonce's 24 make 32.
  expect([one.c.length, one.e.length, one.n.length]).toEqual([24, 44, 32]);
  expect(one.e).not.toBe(other.e);
  expect(one.n).not.toBe(other.n);
});

test('Base64 of every length goes there and back, and nothing else is taken for it', () => {
  for (let length = 0; length < 70; length++) {
    const bytes = Uint8Array.from({ length }, (_, at) => 255 - at * 7);
    expect(Buffer.from(bytes).toString('base64url')).toBe(toBase64(bytes).replace(/=+$/, ''));
    expect(fromBase64(toBase64(bytes))).toEqual(bytes);
  }
  // `AB==` has only valid digits, but B leaves a bit set that belongs to no byte, so it is refused
  // too.
  for (const text of ['A', 'AAA', 'A===', 'AB==', 'AA=A', 'AAÅA', 'AA A']) {
    expect(() => fromBase64(text)).toThrow();
  }
});

test('digests', () => {
  expect(genSHA256('aB3-_xZ')).toBe('z%2BPevz1tg40tgdnRKpzMa7SNB1PUNS%2F7kx69n0HGS9c%3D');
  expect(genSHA256('abcdefg')).toBe('fRpUEnsiJQL1t5tfsIAwYRUqRPkrN%2BI8ZSe69mXU2po%3D');
  expect(genSHA3512('')).toMatch(
    /^pp9zzKI6msXItWfcGFp1bpfJghZP4lhZ4NHcwUdcgKYVshI68fX5TBHj6UAsOsVY9QAZnZW20\+MBdYWGKB3NJg==$/,
  );
});
