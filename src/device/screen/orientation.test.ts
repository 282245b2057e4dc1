import { Accelerometer, type AccelerometerMeasurement } from 'expo-sensors';

import { facts } from '../system/facts';
import { orientation } from './orientation';

/** How the system shows the app: with the value of its `Orientation`, turned by some degrees. */
let mockPicture = { position: 1, turn: 0 };
jest.mock('expo-screen-orientation', () => ({
  Orientation: { UNKNOWN: 0, PORTRAIT_UP: 1, PORTRAIT_DOWN: 2 },
  OrientationLock: {},
  getOrientationAsync: async () => mockPicture.position,
}));
jest.mock('expo-sensors', () => ({
  Accelerometer: { setUpdateInterval() {}, addListener: jest.fn(() => ({ remove() {} })) },
  DeviceMotion: {
    addListener(hear: (motion: object) => void) {
      setTimeout(() => hear({ orientation: mockPicture.turn }));
      return { remove() {} };
    },
  },
}));

/** What a phone measures that is raised by some degrees from a table, and turned by others. */
function held(raised: number, turned: number): AccelerometerMeasurement {
  const [slope, turn] = [raised, turned].map((degrees) => (degrees * Math.PI) / 180);
  const pull = Math.sin(slope);
  return {
    x: pull * Math.sin(turn),
    y: -pull * Math.cos(turn),
    z: -Math.cos(slope),
    timestamp: 0,
  };
}

test.each([
  ['upright', 90, ['landscape', 'portrait']],
  ['low, as on a sofa', 30, ['landscape', 'portrait']],
  ['flat, as on a table', 20, []],
])('a phone that is held %s and turned to and fro', (_how, raised, told) => {
  const turned = jest.fn();
  orientation.subscribe(turned);
  const measure = jest.mocked(Accelerometer.addListener).mock.lastCall![0];
  [0, 45, 90, 80, 45, 5].forEach((turn) => measure(held(raised, turn)));
  expect(turned.mock.calls.flat()).toEqual(told);
});

test.each([
  ['upright, shown upright,', { position: 1, turn: 0 }, ['landscape', 'portrait']],
  ['upright, shown sideways,', { position: 4, turn: 90 }, ['landscape', 'portrait']],
  ['sideways, shown upright,', { position: 1, turn: -90 }, ['portrait', 'landscape']],
  ['sideways, shown sideways,', { position: 4, turn: 0 }, ['portrait', 'landscape']],
])('a tablet that is made to be held %s and turned to and fro', async (_, picture, told) => {
  jest.replaceProperty(facts, 'isTablet', true);
  mockPicture = picture;
  const turned = jest.fn();
  orientation.subscribe(turned);
  const measure = jest.mocked(Accelerometer.addListener).mock.lastCall![0];
  measure(held(90, 0));
  await new Promise((resolve) => setTimeout(resolve, 20));
  [0, 90, 0].forEach((turn) => measure(held(90, turn)));
  expect(turned.mock.calls.flat()).toEqual(told);
});
