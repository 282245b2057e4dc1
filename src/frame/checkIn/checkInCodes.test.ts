/*
 * Checks that a code is read only from the `id` in links to the check-in pages, and which codes in
 * the rules count for a season.
 */
import { codeIn, knownCodes } from './checkInCodes';

test.each([
  ['https://arena.kvintora.example/?id=ARENA-3', 'ARENA-3'],
  ['https://partner.kvintora.example/kvintora/checka-in/?id=K%201&x=2', 'K 1'],
  ['https://arena.kvintora.example/?id=ABCDE', null],
  ['https://arena.kvintora.example/?xx=ARENA-3-and-more', null],
  ['https://somewhere.else.example/page/?id=ARENA-3', null],
  ['https://somewhere.else.example/?to=https://arena.kvintora.example/?id=ARENA-3', null],
  ['https://arena.kvintora.example/elsewhere/?id=ARENA-3', null],
  ['https://Arena.kvintora.example/?from=poster&id=ARENA-3#now', 'ARENA-3'],
])('%s holds %s', (address, code) => {
  expect(codeIn(address)).toBe(code);
});

test('only codes of this season are known, and those that hold at any time', () => {
  const rules = {
    v: 1,
    qr_unlocks: [{ code: 'KIOSK-1', trophy: 40 }],
    seasonal: { 5: { '3_QR': 'ARENA-3', bus_qr: 'BUS', arena_checkin: 28 }, 4: { '1_QR': 'OLD' } },
  };
  // `3_QR` and `bus_qr` both count, whatever their case. The number under `arena_checkin` is left
  // out, and so is season 4.
  expect(knownCodes(rules, 5)).toEqual(['KIOSK-1', 'ARENA-3', 'BUS']);
  expect(knownCodes({ v: -1 }, undefined)).toEqual([]);
});
