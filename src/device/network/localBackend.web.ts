/** The local backend serves the page. `npm run dev` gives it a second name. */
export function localBackend(): string {
  return (
    process.env.EXPO_PUBLIC_PAGE_BACKEND ||
    process.env.EXPO_PUBLIC_BACKEND ||
    window.location.origin
  );
}
