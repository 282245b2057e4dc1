import { Component, createElement as mockElement, type ReactNode } from 'react';

/*
 * Stand-ins for the native packages that the phones' own `device` modules use. A new package needs
 * one `jest.mock` here, with the functions that the app calls. Expo's preset has some that only
 * return nothing.
 */

const mockNothing = async () => undefined;
const mockView = ({ children }: { children?: ReactNode }) => children ?? null;
/** A view of its own kind, which is laid out with its style. */
const mockHost = (name: string) =>
  class extends Component<object> {
    static displayName = name;
    render = () => mockElement(name, this.props);
  };

jest.mock('@/device/system/startOptions', () => ({
  startOptions: { waits: false, gallery: null },
}));

jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: mockView,
  DateTimePickerAndroid: { open() {} },
}));

jest.mock('expo-font', () => ({ loadAsync: mockNothing }));

jest.mock('expo-image', () => ({
  Image: Object.assign(mockHost('ExpoImage'), { prefetch: async () => true }),
}));

jest.mock('expo-media-library/legacy', () => ({}));

jest.mock('expo-image-manipulator', () => {
  const manipulate = (uri: string) => {
    const picture = { saveAsync: async () => ({ uri: `${uri}.reduced` }), release() {} };
    return { resize: () => ({ renderAsync: async () => picture }), release() {} };
  };
  return { ImageManipulator: { manipulate }, SaveFormat: { JPEG: 'jpeg' } };
});

jest.mock('react-native-keyboard-controller', () =>
  jest.requireActual('../testing/phone/keyboard'),
);

jest.mock('react-native-safe-area-context', () => jest.requireActual('../testing/phone/safeArea'));
