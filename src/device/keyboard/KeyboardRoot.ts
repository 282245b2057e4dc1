/** What stands around the whole app, so that the keyboard can be followed while it moves. */
export { KeyboardProvider as KeyboardRoot } from 'react-native-keyboard-controller';
