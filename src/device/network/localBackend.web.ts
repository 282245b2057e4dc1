/**
 * The local backend serves the page, so it has the page's address. `npm run dev` gives it a second
 * address: a browser opens few connections to the first one, and the bundler may hold them all.
 */
export function localBackend(): string {
  return (
    process.env.EXPO_PUBLIC_PAGE_BACKEND ||
    process.env.EXPO_PUBLIC_BACKEND ||
    window.location.origin
  );
}
