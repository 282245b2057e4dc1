let gone = new AbortController();
const sockets = new Set<WebSocket>();

/** Keeps hold of every request and every socket of the page, so that `pull` can end them. */
function holdConnections(): void {
  const { fetch, WebSocket } = window;
  window.fetch = (address, options) => {
    const signals = [options?.signal, gone.signal].filter((signal) => !!signal);
    return fetch(address, { ...options, signal: AbortSignal.any(signals) });
  };
  window.WebSocket = class extends WebSocket {
    constructor(...given: ConstructorParameters<typeof WebSocket>) {
      super(...given);
      sockets.add(this);
      this.addEventListener('close', () => sockets.delete(this));
      if (gone.signal.aborted) this.close();
    }
  };
}

// The condition is written out here, so that the bundler removes this from a released build.
if (process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live') holdConnections();

/** Takes the page off the network, for tests. Pictures and videos still load. */
export const plug = {
  pull() {
    // The error with which `fetch` rejects when there is no network.
    gone.abort(new TypeError('Failed to fetch'));
    for (const socket of sockets) socket.close();
  },
  putBack() {
    if (gone.signal.aborted) gone = new AbortController();
  },
};
