// Nobody looks at the start.
jest.mock('@/device/system/startOptions', () => ({
  startOptions: { waits: false, gallery: null },
}));
