/**
 * The local backend serves the page, so it has the page's address. `npm run dev` gives it a second
 * address for the page's calls: a browser opens only a few connections to each address, and the
 * bundler may hold all those to the page's address.
 */
export function localBackend(): string {
  return (
    process.env.EXPO_PUBLIC_PAGE_BACKEND ||
    process.env.EXPO_PUBLIC_BACKEND ||
    window.location.origin
  );
}
