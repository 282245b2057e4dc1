import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { runInThisContext } from 'node:vm';
import type { screen } from '@testing-library/react-native';

export type ReactTestInstance = typeof screen.root;

/** Node's own global object, with the real `fetch`. In a test, `globalThis` is another object. */
const outside: typeof globalThis = runInThisContext('globalThis');

const BACKEND_PROGRAM = `
  require('./server/start').startBackend({ port: 0 }).then(({ address }) => process.send(address));
  process.on('disconnect', () => process.exit());`;

let underWay = 0;
export const isAsking = () => underWay > 0;

async function startBackend() {
  const backend = spawn(process.execPath, ['-r', 'tsx/cjs', '-e', BACKEND_PROGRAM], {
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  });
  const [address] = await once(backend, 'message');
  return { address: String(address), stop: () => void backend.kill() };
}

/**
 * Lets the app make real calls, to the backend that the environment variable `BACKEND` names or to
 * a new one.
 */
export async function connectToBackend() {
  const given = process.env.BACKEND;
  const backend = given ? { address: given, stop() {} } : await startBackend();
  process.env.EXPO_PUBLIC_BACKEND = backend.address;
  const ask: typeof fetch = (...request) => {
    underWay++;
    return outside.fetch(...request).finally(() => underWay--);
  };
  globalThis.fetch = ask;
  return backend;
}

/**
 * Collects errors: from promises that nobody awaits, and from rendering, even if an error boundary
 * has caught them.
 */
export function watchErrors() {
  const thrown: string[] = [];
  const hear = (failure: unknown) =>
    void thrown.push(String(Reflect.get(Object(failure), 'stack') ?? JSON.stringify(failure)));
  jest.spyOn(console, 'error').mockImplementation((...words) => {
    words.filter((word) => word instanceof Error).forEach(hear);
  });
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  outside.process.on('unhandledRejection', hear);
  return {
    take: () => thrown.splice(0),
    stop: () => outside.process.off('unhandledRejection', hear),
  };
}
