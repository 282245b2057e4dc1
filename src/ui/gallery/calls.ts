import { createListeners } from '@/device/createListeners';

const counts: Record<string, number> = {};
const listeners = createListeners<void>();
let last = '';

/**
 * Notes that an example has called a handler, such as `onPress`. The examples aren't redrawn: that
 * would end the busy look of a `Theme.ProgressButton`.
 */
export function called(what: string): void {
  counts[what] = (counts[what] ?? 0) + 1;
  last = `${what} (${counts[what]})`;
  listeners.tell();
}

export const calls = { last: () => last, watch: listeners.add };
