/** Does nothing on phones: `window.app` is for the console of a browser. */
export function publishApp(): void {}
