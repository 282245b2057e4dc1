/** In a browser the size of the screen is known from the start, so `App` can be loaded at once. */
export { App as FirstView } from './App';
