/** Tells the browser's screen reader in which language it reads. */
export function setPageLanguage(language: string): void {
  document.documentElement.lang = language;
}
