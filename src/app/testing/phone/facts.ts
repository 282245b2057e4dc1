import { isAndroid, part } from './phone';
import { playedScreen } from './screen';

/** The native halves of `expo-device` and `expo-application`. */

export const playedFacts = part('facts', () => ({
  /** Of Android, it can also be a long build name. */
  osName: isAndroid() ? 'Android' : 'iOS',
  osVersion: '18',
}));

const PHONE = 1;
const TABLET = 2;

export const ExpoDevice = {
  get osName() {
    return playedFacts.osName;
  },
  get osVersion() {
    return playedFacts.osVersion;
  },
  get modelName() {
    return playedScreen.device.name;
  },
  get deviceType() {
    return playedScreen.device.isTablet ? TABLET : PHONE;
  },
};

export const ExpoApplication = { nativeApplicationVersion: '47.1.0', nativeBuildVersion: '1' };
