const METHODS = [
  ...(['log', 'error', 'info', 'debug', 'warn', 'trace', 'dir', 'dirxml', 'group'] as const),
  ...(['groupEnd', 'time', 'timeEnd', 'assert', 'profile'] as const),
];

/** What the app writes for its developers is nobody else's business. Uncaught errors still show. */
export function silenceConsole(): void {
  for (const method of METHODS) console[method] = () => undefined;
}
