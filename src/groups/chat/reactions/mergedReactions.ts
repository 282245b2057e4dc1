import * as v from '@/core/shapes';
import { reactionImages } from '@/friends/parts/reactionImages';

const given = v.json(v.listOf(v.tableOf(v.numeric)));

/** Each member's last reaction, in the order of their first ones. Empty if it can't be read. */
export function mergedReactions(text?: string): Map<string, number> {
  const inOrder = (text && v.tryRead(given, text)) || [];
  return new Map(inOrder.flatMap(Object.entries).filter(([, code]) => code in reactionImages));
}
