import { Accelerometer, type AccelerometerMeasurement } from 'expo-sensors';

import { orientation } from './orientation';

jest.mock('expo-sensors', () => ({
  Accelerometer: { setUpdateInterval() {}, addListener: jest.fn(() => ({ remove() {} })) },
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
