export type Unsubscribe = () => void;

/** Those who asked to be told of something. */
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
      [...listeners].forEach((listener) => listener.tell(report));
    },
  };
}
