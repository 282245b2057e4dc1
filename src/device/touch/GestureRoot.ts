/** What stands around the whole app, so that gestures are told to it. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
