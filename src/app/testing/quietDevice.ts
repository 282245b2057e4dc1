// Tests answer calls by a `fetch` of their own.
jest.mock('@/device/network/ask', () => jest.requireActual('@/device/network/ask.web'));
// Nobody looks at the start.
jest.mock('@/device/system/startOptions', () => ({
  startOptions: { waits: false, gallery: null },
}));
