import { pictureOf } from './people';

const NOON = Date.parse('2026-03-07T12:00:00Z');
const HOUR = 3_600_000;

const at = (time: number, picture: string) => {
  jest.spyOn(Date, 'now').mockReturnValue(time);
  return pictureOf({ picture });
};

test.each([
  ['https://bilder.example/vera.png', true],
  ['https://bilder.example/vera?size=2', true],
  // At each login, the app gives the viewer's own picture a new suffix. So `pictureOf` adds no
  // daily one.
  ['https://bilder.example/lo.png?c=5', false],
])('a phone asks for %s anew each day: %s', (address, isDaily) => {
  const today = at(NOON, address);
  expect(today?.startsWith(address)).toBe(true);
  expect(at(NOON + 11 * HOUR, address)).toBe(today);
  expect(at(NOON + 24 * HOUR, address) !== today).toBe(isDaily);
});
