// Tests answer calls by a `fetch` of their own.
jest.mock('@/device/network/ask', () => jest.requireActual('@/device/network/ask.web'));

// Firebase's packages ask for their native halves as soon as they are imported.
jest.mock('@react-native-firebase/app', () => ({ getApps: () => [] }));
jest.mock('@react-native-firebase/messaging', () => ({}));
