/** A browser's keyboard is followed without anything around the app. */
export { Fragment as KeyboardRoot } from 'react';
