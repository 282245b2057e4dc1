// Must be first, before any module creates a style.
import '@/device/screen/stylesOnDemand';

import { registerRootComponent } from 'expo';

import { FirstView } from './FirstView';
import { publishApp } from './publishApp';

const METHODS = [
  ...(['log', 'error', 'info', 'debug', 'warn', 'trace', 'dir', 'dirxml', 'group'] as const),
  ...(['groupEnd', 'time', 'timeEnd', 'assert', 'profile'] as const),
];

/** Hides the app's messages for its developers. Uncaught errors still show. */
function silenceConsole(): void {
  for (const method of METHODS) console[method] = () => undefined;
}

if (!__DEV__) silenceConsole();

publishApp();

registerRootComponent(FirstView);
