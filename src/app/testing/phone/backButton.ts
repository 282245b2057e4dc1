import { closeKeyboard, playedKeyboard } from './keyboard';
import { changeLife, playedLife } from './life';
import { tellCode } from './phone';

/** An app that leaves a press on the back button to an Android phone goes behind the others. */
export const DeviceEventManager = {
  invokeDefaultBackPressHandler: () => changeLife('background'),
};

/** Presses an Android phone's back button. Returns whether the app has stayed in front. */
export function pressBack(): boolean {
  // The app hears nothing of it.
  if (playedKeyboard.height) closeKeyboard();
  else tellCode('hardwareBackPress', {});
  return playedLife.state === 'active';
}
