import './mouse.web';

/** In a browser gestures need no wrapper, so the start doesn't load their library. */
export { View as GestureRoot } from 'react-native';
