/**
 * Reloads the page. The promise never settles, so no caller goes on meanwhile.
 */
export function restart(): Promise<void> {
  window.location.reload();
  return new Promise(() => {});
}
