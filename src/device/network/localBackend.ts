import { NativeModules } from 'react-native';

/** By default, the backend runs on the computer that serves the development build. */
export function localBackend(): string {
  const given = process.env.EXPO_PUBLIC_BACKEND;
  if (given) return given;
  const bundle: string = NativeModules.SourceCode?.getConstants?.().scriptURL ?? '';
  const host = /^https?:\/\/([^:/]+)/.exec(bundle)?.[1] ?? 'localhost';
  return `http://${host}:4000`;
}
