/** Only a browser has a console to offer the app to. */
export function publishApp(): void {}
