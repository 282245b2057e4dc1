import { createListeners } from '@/device/createListeners';

const counts: Record<string, number> = {};
const listeners = createListeners<void>();
let last = '';

/** Counts the calls of a piece, without redrawing the examples. */
export function called(what: string): void {
  counts[what] = (counts[what] ?? 0) + 1;
  last = `${what} (${counts[what]})`;
  listeners.tell();
}

export const calls = { last: () => last, watch: listeners.add };
