/** In a browser each gesture listens by itself, so the start does without their library. */
export { View as GestureRoot } from 'react-native';
