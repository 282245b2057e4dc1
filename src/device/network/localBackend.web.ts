/** The local backend serves the page, except with fast refresh, which has a port of its own. */
export function localBackend(): string {
  return process.env.EXPO_PUBLIC_BACKEND || window.location.origin;
}
