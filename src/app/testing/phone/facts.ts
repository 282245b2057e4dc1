import { isAndroid } from './phone';
import { playedScreen } from './screen';

/** Stands in for the native code of `expo-device` and `expo-application`. */

/**
 * When asked for the system's name, many Android phones answer with the whole name of their build,
 * such as this one.
 */
const BUILD = 'maker/model/model:15/AP3A.240905.015/M1XXU1AXK1:user/release-keys';

const PHONE = 1;
const TABLET = 2;

export const ExpoDevice = {
  get osName() {
    if (isAndroid()) return BUILD;
    return playedScreen.device.isTablet ? 'iPadOS' : 'iOS';
  },
  osVersion: '18',
  get modelName() {
    return playedScreen.device.name;
  },
  get deviceType() {
    return playedScreen.device.isTablet ? TABLET : PHONE;
  },
};

export const ExpoApplication = { nativeApplicationVersion: '47.1.0', nativeBuildVersion: '1' };
