/** Only browsers have a console. */
export function publishApp(): void {}
