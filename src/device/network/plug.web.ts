let gone = new AbortController();
const sockets = new Set<WebSocket>();

/** Lets `pull` reach every request and every socket of the page. */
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

// Written out, so that the bundler removes this from a released build.
if (process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live') holdConnections();

/** The page's plug to the network. Pictures and videos load without it. */
export const plug = {
  pull() {
    // What `fetch` says without a network.
    gone.abort(new TypeError('Failed to fetch'));
    for (const socket of sockets) socket.close();
  },
  putBack() {
    if (gone.signal.aborted) gone = new AbortController();
  },
};
