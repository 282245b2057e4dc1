/** Does nothing: only on a phone must the app be wrapped to follow the keyboard. */
export { Fragment as KeyboardRoot } from 'react';
