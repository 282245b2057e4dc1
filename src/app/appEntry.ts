// Must be first: in a browser it replaces `StyleSheet.create`, which most modules call when they
// load.
import '@/device/screen/stylesOnDemand';

import { registerRootComponent } from 'expo';

import { FirstView } from './FirstView';
import { publishApp } from './publishApp';

const METHODS = [
  ...(['log', 'error', 'info', 'debug', 'warn', 'trace', 'dir', 'dirxml', 'group'] as const),
  ...(['groupEnd', 'time', 'timeEnd', 'assert', 'profile'] as const),
];

/** Uncaught errors still show. */
function silenceConsole(): void {
  for (const method of METHODS) console[method] = () => undefined;
}

if (!__DEV__) silenceConsole();

publishApp();

registerRootComponent(FirstView);
