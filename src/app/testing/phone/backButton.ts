import { changeLife, playedLife } from './life';
import { tellCode } from './phone';

/** The back button of an Android phone: the native half of React Native's `BackHandler`. */

export const DeviceEventManager = {
  /** The app leaves the front. */
  invokeDefaultBackPressHandler: () => changeLife('background'),
};

/** Returns whether the app stays in front. */
export function pressBack(): boolean {
  tellCode('hardwareBackPress', {});
  return playedLife.state === 'active';
}
