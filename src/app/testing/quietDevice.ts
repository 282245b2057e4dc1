// In the preset's own stand-in, a listener can't be removed.
jest.mock('expo-network', () => jest.requireActual('./playedNetwork').playedNetwork);

// Tests answer calls by a `fetch` of their own.
jest.mock('@/device/network/ask', () => jest.requireActual('@/device/network/ask.web'));

// The one of the preset returns nothing.
jest.mock('expo-crypto', () => ({
  ...jest.requireActual('expo-crypto'),
  randomUUID: () => String(Math.random()),
}));

// Firebase's packages ask for their native halves as soon as they are imported.
jest.mock('@react-native-firebase/app', () => ({ getApps: () => [] }));
jest.mock('@react-native-firebase/messaging', () => ({}));
