import type { AccelerometerMeasurement } from 'expo-sensors';

import type { Orientation } from './orientation.types';

/** How the system shows the app: with the value of its `Orientation`, turned by some degrees. */
let mockPicture = { position: 1, turn: 0 };
let mockMeasure: (pull: AccelerometerMeasurement) => void;
const mockLook = jest.fn();
const mockFacts = { os: 'android', deviceName: 'Pad', isTablet: false };
let mockRows: Record<string, string> = {};

jest.mock('expo-screen-orientation', () => ({
  Orientation: { UNKNOWN: 0, PORTRAIT_UP: 1, PORTRAIT_DOWN: 2 },
  OrientationLock: {},
  getOrientationAsync: async () => mockPicture.position,
}));
jest.mock('expo-sensors', () => ({
  Accelerometer: {
    setUpdateInterval() {},
    addListener(hear: typeof mockMeasure) {
      mockMeasure = hear;
      return { remove() {} };
    },
  },
  DeviceMotion: {
    addListener(hear: (motion: object) => void) {
      mockLook();
      setTimeout(() => hear({ orientation: mockPicture.turn }));
      return { remove() {} };
    },
  },
}));
jest.mock('../system/facts', () => ({ facts: mockFacts }));
jest.mock('../storage/storage', () => ({
  storage: {
    read: async () => mockRows,
    write: async (rows: object) => void Object.assign(mockRows, rows),
  },
}));

/** Starts the app's code, and lets it learn the shape of the device. */
async function follow(): Promise<Orientation[]> {
  jest.resetModules();
  const { orientation } = jest.requireActual<typeof import('./orientation')>('./orientation');
  const told: Orientation[] = [];
  orientation.subscribe((position) => told.push(position));
  mockMeasure(held(90, 0));
  const rest = () => new Promise((resolve) => setTimeout(resolve, 20));
  do await rest();
  while (mockFacts.isTablet && !Object.keys(mockRows).length);
  return told;
}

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
])('a phone that is held %s and turned to and fro', async (_how, raised, told) => {
  const turns = await follow();
  [0, 45, 90, 80, 45, 5].forEach((turn) => mockMeasure(held(raised, turn)));
  expect(turns).toEqual(told);
});

test.each([
  ['upright, shown upright,', { position: 1, turn: 0 }, ['landscape', 'portrait']],
  ['upright, shown sideways,', { position: 4, turn: 90 }, ['landscape', 'portrait']],
  ['sideways, shown upright,', { position: 1, turn: -90 }, ['portrait', 'landscape']],
  ['sideways, shown sideways,', { position: 4, turn: 0 }, ['portrait', 'landscape']],
])('a tablet that is made to be held %s and turned to and fro', async (_, picture, told) => {
  mockFacts.isTablet = true;
  mockPicture = picture;
  mockRows = {};
  mockLook.mockClear();
  for (let start = 0; start < 2; start++) {
    const turns = await follow();
    [0, 90, 0].forEach((turn) => mockMeasure(held(90, turn)));
    expect(turns).toEqual(told);
  }
  // After each look, Android starts five sensors whenever the app comes back.
  expect(mockLook).toHaveBeenCalledTimes(1);
});
