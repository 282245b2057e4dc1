import { Component, createElement as mockElement, type ReactNode } from 'react';

import { keepingPhone as mockKeeper } from '../testing/keepingPhone';
import { playedPhone as mockPhone } from './layout/playedPhone';

/*
 * Stand-ins for the native packages that the phones' own `device` modules use. A new package needs
 * one `jest.mock` here, with the functions that the app calls. Expo's preset has some that only
 * return nothing.
 */

const mockNothing = async () => undefined;
const mockListen = () => ({ remove() {} });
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

jest.mock('expo-sqlite', () => mockKeeper.sqlite);

jest.mock('expo-secure-store', () => mockKeeper.secureStore);

jest.mock('expo-crypto', () => ({
  ...mockKeeper.crypto,
  getRandomBytes: (count: number) => crypto.getRandomValues(new Uint8Array(count)),
  randomUUID: () => crypto.randomUUID(),
}));

jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: mockView,
  DateTimePickerAndroid: { open() {} },
}));

jest.mock('expo-file-system', () => {
  const contents = new Map<string, Buffer>();
  class File {
    uri: string;
    parentDirectory = { create() {} };
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    static async downloadFileAsync(address: string, file: File) {
      const answer = await fetch(address);
      if (!answer.ok) throw new Error(`The download was answered with ${answer.status}.`);
      file.write(new Uint8Array(await answer.arrayBuffer()));
    }
    get exists() {
      return contents.has(this.uri);
    }
    read() {
      const content = contents.get(this.uri);
      if (!content) throw new Error(`There is no ${this.uri}.`);
      return content;
    }
    bytesSync = () => this.read();
    text = async () => this.read().toString();
    bytes = async () => new Uint8Array(this.read());
    write = (content: string | Uint8Array) => void contents.set(this.uri, Buffer.from(content));
    delete = () => void contents.delete(this.uri);
    async move(target: File) {
      target.write(this.read());
      this.delete();
    }
  }
  return { File, Paths: { document: 'file:///documents', cache: 'file:///cache' } };
});

jest.mock('expo-font', () => ({ loadAsync: mockNothing }));

jest.mock('expo-image', () => ({
  Image: Object.assign(mockHost('ExpoImage'), { prefetch: async () => true }),
}));

jest.mock('expo-media-library/legacy', () => ({}));

jest.mock('@react-native-firebase/app', () => ({ getApps: () => [{}] }));

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getToken: async () => 'token',
  hasPermission: async () => 1,
  getInitialNotification: async () => null,
  onMessage() {},
  onNotificationOpenedApp() {},
  onTokenRefresh: () => () => {},
  setBackgroundMessageHandler() {},
}));

jest.mock('react-native-notify-kit', () => ({
  __esModule: true,
  default: {
    getNotificationSettings: async () => ({ authorizationStatus: 1 }),
    createChannel: mockNothing,
    displayNotification: mockNothing,
    getInitialNotification: async () => null,
    onForegroundEvent() {},
    onBackgroundEvent() {},
  },
  AndroidDefaults: {},
  AndroidImportance: {},
  AndroidVisibility: {},
}));

jest.mock('expo-image-manipulator', () => {
  const manipulate = (uri: string) => {
    const picture = { saveAsync: async () => ({ uri: `${uri}.reduced` }), release() {} };
    return { resize: () => ({ renderAsync: async () => picture }), release() {} };
  };
  return { ImageManipulator: { manipulate }, SaveFormat: { JPEG: 'jpeg' } };
});

jest.mock('expo-sensors', () => {
  const sensor = {
    isAvailableAsync: async () => true,
    setUpdateInterval() {},
    addListener: mockListen,
  };
  return { Accelerometer: sensor, Gyroscope: sensor };
});

jest.mock('expo-video', () => {
  const player = {
    play() {},
    pause() {},
    replaceAsync: mockNothing,
    release() {},
    addListener: mockListen,
  };
  return {
    useVideoPlayer: () => player,
    createVideoPlayer: () => player,
    VideoView: mockHost('VideoView'),
  };
});

jest.mock('react-native-keyboard-controller', () => ({
  KeyboardAwareScrollView: jest.requireActual('react-native').ScrollView,
  KeyboardController: { state: () => ({ height: 0 }) },
  KeyboardEvents: { addListener: mockListen },
  KeyboardProvider: mockView,
  useReanimatedKeyboardAnimation: () => ({ height: { get: () => 0 } }),
}));

jest.mock('react-native-safe-area-context', () => {
  const { top, bottom, width, height } = mockPhone;
  return {
    initialWindowMetrics: {
      insets: { top, right: 0, bottom, left: 0 },
      frame: { x: 0, y: 0, width, height },
    },
    SafeAreaListener: ({ children }: { children?: ReactNode }) =>
      mockElement('View', { style: { flex: 1 } }, children),
  };
});

jest.mock('expo-device', () => ({
  DeviceType: { PHONE: 1, TABLET: 2 },
  deviceType: 'isTablet' in mockPhone ? 2 : 1,
  osName: mockPhone.os === 'ios' ? 'iOS' : 'Android',
  osVersion: '18',
  modelName: mockPhone.name,
}));
