import { closeKeyboard, playedKeyboard } from './keyboard';
import { changeLife, playedLife } from './life';
import { tellCode } from './phone';

/** If the app leaves a press on the back button to Android, Android hides the app. */
export const DeviceEventManager = {
  invokeDefaultBackPressHandler: () => changeLife('background'),
};

/** Presses an Android phone's back button. Returns whether the app has stayed in front. */
export function pressBack(): boolean {
  // An open keyboard takes the press, and the app hears nothing of it.
  if (playedKeyboard.height) closeKeyboard();
  else tellCode('hardwareBackPress', {});
  return playedLife.state === 'active';
}
