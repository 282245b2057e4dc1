/** The link in a mail that brings a one-time code. The link ends with that code. */
export const linkWith = (code: string) => `https://konto.exempel.test/kvintora/kod/${code}`;
