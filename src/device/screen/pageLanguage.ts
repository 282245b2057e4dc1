/** Does nothing: a phone's screen reader reads in the system's language. */
export function setPageLanguage(_language: string): void {}
