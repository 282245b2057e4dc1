const ANSWER = 30_000;

/**
 * Whether the page can be loaded anew. Without this check, a reload could end at an error page,
 * which never tries again.
 */
export function isPageThere(): Promise<boolean> {
  // Older browsers know no `AbortSignal.timeout`.
  const abort = new AbortController();
  setTimeout(() => abort.abort(), ANSWER);
  return fetch('/', { cache: 'no-store', signal: abort.signal }).then(
    ({ ok }) => ok,
    () => false,
  );
}
