import { BackHandler } from 'react-native';

/**
 * Returns a function that presses the back button. The newest listener is asked first, until one
 * handles it.
 */
export function playBackButton(): () => boolean {
  const listeners = new Set<() => unknown>();
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_name, listener) => {
    const ask = () => Reflect.apply(listener, undefined, []);
    listeners.add(ask);
    return { remove: () => void listeners.delete(ask) };
  });
  return () => [...listeners].reverse().some((ask) => ask());
}
