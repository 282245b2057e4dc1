import { NativeModules } from 'react-native';

/** The computer that serves a development build also runs the local backend. */
export function localBackend(): string {
  const given = process.env.EXPO_PUBLIC_BACKEND;
  if (given) return given;
  const bundle: string = NativeModules.SourceCode?.getConstants?.().scriptURL ?? '';
  const host = /^https?:\/\/([^:/]+)/.exec(bundle)?.[1] ?? 'localhost';
  return `http://${host}:4000`;
}
