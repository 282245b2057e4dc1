export type Unsubscribe = () => void;

/**
 * If one listener removes another while they are being called, the removed one isn't called any
 * more.
 */
export function createListeners<T>() {
  const listeners = new Set<{ tell: (report: T) => void }>();
  return {
    add(tell: (report: T) => void): Unsubscribe {
      const listener = { tell };
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    count: () => listeners.size,
    tell(report: T) {
      for (const listener of [...listeners]) if (listeners.has(listener)) listener.tell(report);
    },
  };
}
