import { closeKeyboard, playedKeyboard } from './keyboard';
import { tellCode } from './phone';

let isAppLeft = false;

export const DeviceEventManager = {
  invokeDefaultBackPressHandler() {
    isAppLeft = true;
  },
};

/** Presses an Android phone's back button. Gives whether the app stays in front. */
export function pressBack(): boolean {
  isAppLeft = false;
  // The app hears nothing of it.
  if (playedKeyboard.height) closeKeyboard();
  else tellCode('hardwareBackPress', null);
  return !isAppLeft;
}
