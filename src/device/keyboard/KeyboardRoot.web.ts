/** Not needed in a browser. */
export { Fragment as KeyboardRoot } from 'react';
