/** A link that opens the app. The code is at its end. */
export const linkWith = (code: string) => `https://konto.exempel.test/kvintora/kod/${code}`;
