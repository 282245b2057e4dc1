/** Wraps the app. Gestures work only inside it. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
