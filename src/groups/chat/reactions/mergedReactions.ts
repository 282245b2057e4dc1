import * as v from '@/core/shapes';
import { reactionImages } from '@/friends/parts/reactionImages';

const given = v.json(v.listOf(v.tableOf(v.numeric)));

/**
 * The last reaction of each member. Whoever reacted first comes first, even if they have changed
 * their reaction since. Empty if the text can't be read.
 */
export function mergedReactions(text?: string): Map<string, number> {
  const inOrder = (text && v.tryRead(given, text)) || [];
  return new Map(inOrder.flatMap(Object.entries).filter(([, code]) => code in reactionImages));
}
