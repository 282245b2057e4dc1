/** The local backend serves the page itself; only fast refresh comes from another port. */
export function localBackend(): string {
  return process.env.EXPO_PUBLIC_BACKEND || window.location.origin;
}
