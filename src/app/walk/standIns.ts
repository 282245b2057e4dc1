/*
 * For tests that draw the whole app: the packages with views of their own, in place of those views.
 * What they do is played by the phone.
 */

const mockNothing = async () => undefined;

jest.mock('@/device/system/startOptions', () => ({
  startOptions: { waits: false, gallery: null },
}));

jest.mock('expo-font', () => ({ loadAsync: mockNothing }));

jest.mock('expo-image', () => jest.requireActual('../testing/phone/pictures'));

jest.mock('expo-media-library/legacy', () => ({}));

jest.mock('expo-image-manipulator', () => jest.requireActual('../testing/phone/pictures'));

jest.mock('react-native-keyboard-controller', () =>
  jest.requireActual('../testing/phone/keyboard'),
);

jest.mock('react-native-safe-area-context', () => jest.requireActual('../testing/phone/safeArea'));
