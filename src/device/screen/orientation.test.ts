import type { AccelerometerMeasurement } from 'expo-sensors';

import { changeLife, playedLife } from '@/app/testing/phone/life';
import { endCode, phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { playedScreen, split } from '@/app/testing/phone/screen';
import { measure, playedSensors } from '@/app/testing/phone/sensors';
import type { Orientation } from './orientation.types';

beforeEach(takeNewPhone);

/**
 * Starts the app's code. Then holds the device upright for a while, so that the code can learn how
 * the device is made to be held. Returns a list that grows with each turn that the code reports.
 */
async function follow(): Promise<Orientation[]> {
  endCode();
  jest.resetModules();
  const { orientation } = jest.requireActual<typeof import('./orientation')>('./orientation');
  const told: Orientation[] = [];
  orientation.subscribe((position) => told.push(position));
  for (let readings = 0; readings < 30; readings++) {
    turnTo(90, 0);
    await new Promise(setImmediate);
  }
  return told;
}

/**
 * Holds the device with its upper edge raised from a table by `raised` degrees (90 is upright), and
 * turned like a steering wheel by `turned` degrees (90 is sideways).
 */
function turnTo(raised: number, turned: number) {
  const [slope, turn] = [raised, turned].map((degrees) => (degrees * Math.PI) / 180);
  const pull = Math.sin(slope);
  const reading: AccelerometerMeasurement = {
    x: pull * Math.sin(turn),
    y: -pull * Math.cos(turn),
    z: -Math.cos(slope),
    timestamp: 0,
  };
  measure('Accelerometer', reading);
}

test.each([
  ['upright', 90, ['landscape', 'portrait']],
  ['low, as on a sofa', 30, ['landscape', 'portrait']],
  ['flat, as on a table', 20, []],
])('a phone that is held %s and turned to and fro', async (_how, raised, told) => {
  const turns = await follow();
  [0, 45, 90, 80, 45, 5].forEach((turn) => turnTo(raised, turn));
  expect(turns).toEqual(told);
});

test('a phone that was turned while the app wasn’t in front isn’t turning when it comes back', async () => {
  const turns = await follow();
  changeLife('background');
  changeLife('active');
  turnTo(90, 90);
  expect(turns).toEqual([]);
  turnTo(90, 0);
  expect(turns).toEqual(['portrait']);
});

const upright: Orientation[] = ['landscape', 'portrait'];
const sideways: Orientation[] = ['portrait', 'landscape'];

test.each([
  ['upright, shown upright,', false, 'portrait', upright],
  ['upright, shown sideways,', false, 'landscape', upright],
  ['sideways, shown upright,', true, 'portrait', sideways],
  ['sideways, shown sideways,', true, 'landscape', sideways],
] as const)(
  'a tablet that is made to be held %s and turned to and fro',
  async (_, isMadeWide, shown, told) => {
    const device = { ...playedScreen.device, isTablet: true };
    const held = isMadeWide ? 'landscape' : 'portrait';
    Object.assign(playedScreen, { device, isMadeWide, shown, held });
    for (let start = 0; start < 2; start++) {
      const turns = await follow();
      [0, 90, 0].forEach((turn) => turnTo(90, turn));
      expect(turns).toEqual(told);
    }
    // The second start has read from the storage how the tablet is made to be held. If it had used
    // `DeviceMotion` to find out, Android would now start more sensors than the accelerometer.
    changeLife('background');
    changeLife('active');
    expect([...playedSensors.running]).toEqual(['Accelerometer']);
  },
);

test('a tablet whose shape can’t be seen on a split screen is looked at again later', async () => {
  playedScreen.device = { ...playedScreen.device, isTablet: true };
  for (const share of [0.4, 1]) {
    split(share);
    const turns = await follow();
    [0, 90, 0].forEach((turn) => turnTo(90, turn));
    expect(turns).toEqual(upright);
  }
});

test('a screen that wasn’t there yet is locked when it comes', async () => {
  endCode();
  jest.resetModules();
  playedLife.hasWindow = false;
  jest.requireActual<typeof import('./orientation')>('./orientation').orientation.lock('portrait');
  await phoneRests();
  expect(playedScreen.lock).toBeUndefined();
  playedLife.hasWindow = true;
  changeLife('active');
  await phoneRests();
  expect(playedScreen.lock).toBe('portrait');
});
