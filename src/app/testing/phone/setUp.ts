/*
 * Each test runs on a simulated phone: packages run their own JavaScript, and the modules in this
 * folder stand in for their native code.
 */

const load = <Module extends object>(name: string) => jest.requireActual<Module>(name);

load<typeof import('./engine')>('./engine').playEngine();

/**
 * What stands in for the native code of Expo's packages, by the names with which they ask for it.
 */
const EXPO: Record<string, () => object> = {
  FileSystem: () => load<typeof import('./fileSystem')>('./fileSystem'),
  ExpoSQLite: () => load<typeof import('./sqlite')>('./sqlite').ExpoSQLite,
  ExpoSecureStore: () => load<typeof import('./secureStore')>('./secureStore').ExpoSecureStore,
  ExpoCrypto: () => load<typeof import('./crypto')>('./crypto').ExpoCrypto,
  ExpoCryptoAES: () => load<typeof import('./crypto')>('./crypto').ExpoCryptoAES,
  ExpoNetwork: () => load<typeof import('./network')>('./network').ExpoNetwork,
  ExpoDevice: () => load<typeof import('./facts')>('./facts').ExpoDevice,
  ExpoApplication: () => load<typeof import('./facts')>('./facts').ExpoApplication,
  ExpoScreenOrientation: () => load<typeof import('./screen')>('./screen').ExpoScreenOrientation,
  ExponentAccelerometer: () => load<typeof import('./sensors')>('./sensors').ExponentAccelerometer,
  ExponentGyroscope: () => load<typeof import('./sensors')>('./sensors').ExponentGyroscope,
  ExponentDeviceMotion: () => load<typeof import('./sensors')>('./sensors').ExponentDeviceMotion,
  ExpoAppleAuthentication: () =>
    load<typeof import('./signIns')>('./signIns').ExpoAppleAuthentication,
  ExpoAsset: () => load<typeof import('./fonts')>('./fonts').ExpoAsset,
  ExpoFontLoader: () => load<typeof import('./fonts')>('./fonts').ExpoFontLoader,
  ExpoMediaLibrary: () => load<typeof import('./photos')>('./photos').ExpoMediaLibrary,
  ExpoVideo: () => load<typeof import('./video')>('./video').ExpoVideo,
};

jest.mock('expo-modules-core', () => {
  const core = jest.requireActual('expo-modules-core');
  const { connect } = load<typeof import('./phone')>('./phone');
  const find = (name: string) =>
    name in EXPO
      ? connect(name, EXPO[name]())
      : // All others do nothing: the app doesn't use them, or hears nothing from them.
        (core.requireOptionalNativeModule(name) ?? new globalThis.expo.NativeModule());
  const { view } = load<typeof import('./view')>('./view');
  return {
    ...core,
    requireOptionalNativeModule: find,
    requireNativeModule: find,
    requireNativeViewManager: (module: string, name = module) => view(name),
    // A view has its ref among its props, and the ref leads back to the view. Without `toJSON`, no
    // test could print such a circle.
    createSnapshotFriendlyRef: () =>
      Object.defineProperty({ current: null }, 'toJSON', { value: () => null }),
  };
});

/**
 * What stands in for the native code of React Native itself, and of packages that aren't Expo's.
 */
const REACT_NATIVE: Record<string, () => object> = {
  AppState: () => load<typeof import('./life')>('./life').AppState,
  DeviceInfo: () => load<typeof import('./screen')>('./screen').DeviceInfo,
  NativeRNFBTurboApp: () => load<typeof import('./messages')>('./messages').NativeRNFBTurboApp,
  NativeRNFBTurboMessaging: () =>
    load<typeof import('./messages')>('./messages').NativeRNFBTurboMessaging,
  HeadlessJsTaskSupport: () => load<typeof import('./life')>('./life').HeadlessJsTaskSupport,
  NotifeeApiModule: () => load<typeof import('./messages')>('./messages').NotifeeApiModule,
  IntentAndroid: () => load<typeof import('./links')>('./links').Links,
  LinkingManager: () => load<typeof import('./links')>('./links').Links,
  DeviceEventManager: () => load<typeof import('./backButton')>('./backButton').DeviceEventManager,
  KeyboardController: () => load<typeof import('./keyboard')>('./keyboard').KeyboardController,
  Networking: () => load<typeof import('./calls')>('./calls').Networking,
  WebSocketModule: () => load<typeof import('./sockets')>('./sockets').WebSocketModule,
  SharedData: () => load<typeof import('./sharedLogins')>('./sharedLogins').SharedLogins,
  BrakkoSharedLogin: () => load<typeof import('./sharedLogins')>('./sharedLogins').SharedLogins,
  RNCAsyncStorage: () => load<typeof import('./olderStore')>('./olderStore').RNCAsyncStorage,
  RNShare: () => load<typeof import('./sharing')>('./sharing').RNShare,
  RNCDatePicker: () => load<typeof import('./pickers')>('./pickers').DatePicker,
  RNCTimePicker: () => load<typeof import('./pickers')>('./pickers').DatePicker,
  // `@react-native-community/datetimepicker` asks for these, but the app opens none of them.
  RNCMaterialDatePicker: () => ({}),
  RNCMaterialTimePicker: () => ({}),
};
jest.unmock('react-native/Libraries/AppState/AppState');
jest.unmock('react-native/Libraries/Linking/Linking');

jest.mock('react-native/Libraries/Components/AccessibilityInfo/AccessibilityInfo', () => {
  const { default: info } = jest.requireActual<{ default: Record<string, jest.Mock> }>(
    '@react-native/jest-preset/jest/mocks/AccessibilityInfo',
  );
  const { announceForAccessibility } = load<typeof import('./screenReader')>('./screenReader');
  info.announceForAccessibility.mockImplementation(announceForAccessibility);
  info.announceForAccessibilityWithOptions.mockImplementation(announceForAccessibility);
  return { __esModule: true, default: info };
});

const { default: natives } = jest.requireMock<{ default: object }>(
  'react-native/Libraries/BatchedBridge/NativeModules',
);
for (const [name, get] of Object.entries(REACT_NATIVE))
  Object.defineProperty(natives, name, { get, configurable: true });

/* As on a phone, each start of the code has its own `XMLHttpRequest` and `WebSocket`. */
for (const name of ['Network/XMLHttpRequest', 'WebSocket/WebSocket'])
  Object.defineProperty(globalThis, name.split('/')[1], {
    get: () => load<{ default: object }>(`react-native/Libraries/${name}`).default,
    configurable: true,
  });

globalThis.expo.reloadAppAsync = () => load<typeof import('./life')>('./life').reloadAppAsync();

/* Packages that do little without their native code are replaced as a whole. */
jest.mock('@react-native-google-signin/google-signin', () => jest.requireActual('./signIns'));
jest.mock('expo-image', () => jest.requireActual('./pictures'));
jest.mock('expo-image-manipulator', () => jest.requireActual('./pictures'));
jest.mock('react-native-view-shot', () => jest.requireActual('./pictures'));
jest.mock('react-native-safe-area-context', () => jest.requireActual('./safeArea'));

// The package asks for the id of a view in the native code. Only on a real phone do views have one.
jest.mock('react-native-keyboard-controller/lib/commonjs/utils/findNodeHandle', () => ({
  findNodeHandle: () => 1,
}));

// Expo's tools for developers would connect to the computer that serves the app's code. A test has
// no such computer.
jest.mock('expo/devtools', () => ({ getDevToolsPluginClientAsync: () => new Promise(() => {}) }));
