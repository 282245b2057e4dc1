/** In a browser the size of the screen is known from the start. */
export { App as FirstView } from './App';
