/** Wraps the app, so that views can follow the keyboard while it moves. */
export { KeyboardProvider as KeyboardRoot } from 'react-native-keyboard-controller';
