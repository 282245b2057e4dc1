/** The address that opens the app with the code in it. */
export const linkWith = (code: string) => `https://konto.exempel.test/kvintora/kod/${code}`;
