import { isValidElement } from 'react';
import { cancelAnimation } from 'react-native-reanimated';
import * as threads from 'react-native-worklets';

import type { ReactTestInstance } from './backend';

interface Worklet {
  name: string;
  __closure: Record<string, unknown>;
  __initData?: { code: string; location?: string };
}

const made = new Set<Worklet>();

/**
 * Finds all worklets: functions that a phone runs on its UI thread. The compiler gives each one a
 * member `__closure`, with what it has captured. This notes every function that gets such a member.
 */
export function watchWorklets(): void {
  // eslint-disable-next-line no-extend-native
  Object.defineProperty(Function.prototype, '__closure', {
    set(value) {
      Object.defineProperty(this, '__closure', { value, writable: true, enumerable: true });
      made.add(this);
    },
  });
}

const COPIED = /^(Object|Array|Map|Set|RegExp|\w*Error|ArrayBuffer|DataView|\w+\d+\w*Array)$/;

/** The first thing in a value that can't be copied to the UI thread. */
function uncopyable(value: unknown, seen = new Set<unknown>()): string | undefined {
  if (typeof value !== 'object' || !value || seen.has(value)) return;
  if (Reflect.get(value, '_isReanimatedSharedValue')) return;
  if (isValidElement(value)) return 'a React element';
  const kind = value.constructor?.name ?? 'object without a prototype';
  if (!COPIED.test(kind)) return `a ${kind}`;
  seen.add(value);
  const parts = value instanceof Map || value instanceof Set ? [...value] : Object.values(value);
  return parts.map((part) => uncopyable(part, seen)).find(Boolean);
}

/**
 * Functions of packages that a worklet may call: on a phone, they run on the UI thread too. In
 * tests they are plain functions, so without this list, calling one would count as a fault.
 */
const ofTheThreads = new Set<unknown>([...Object.values(threads), cancelAnimation]);

export function faultsOfWorklet({ __closure: captured, __initData: source }: Worklet): string[] {
  return Object.entries(captured).flatMap(([name, value]) => {
    const what = uncopyable(value);
    if (what) return `captures ${what} in "${name}"`;
    const isPlain = typeof value === 'function' && !('__workletHash' in value);
    const isCalled = new RegExp(`(?<![\\w.])${name}\\(`).test(source?.code ?? '');
    const isAnimatedRef = isPlain && 'observe' in value;
    return isPlain && isCalled && !isAnimatedRef && !ofTheThreads.has(value)
      ? `calls "${name}", which is no worklet`
      : [];
  });
}

/** The faults of the app's worklets that were created since the last call. */
export function workletFaults(): string[] {
  const worklets = [...made];
  made.clear();
  return worklets.flatMap((worklet) => {
    const file = worklet.__initData?.location;
    if (!file || file.includes('node_modules')) return [];
    return faultsOfWorklet(worklet).map((fault) => `A worklet in ${file} ${fault}.`);
  });
}

const HOLDS_TEXT = /Text|TSpan/;

export function looseTexts(node: ReactTestInstance, host = ''): string[] {
  const parent = typeof node.type === 'string' ? node.type : host;
  return node.children.flatMap((child: ReactTestInstance | string) => {
    if (typeof child !== 'string') return looseTexts(child, parent);
    return HOLDS_TEXT.test(parent) ? [] : `The text "${child}" stands in a ${parent}.`;
  });
}
