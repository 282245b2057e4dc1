import type { Viewer } from '../contest/viewers';
import { viewerRecords, type World } from '../world';
import { viewerCall, type Call } from './calls';

/** By the key that the app has given a change: how its call was answered. */
const answersTo = viewerRecords('answersByKey', () => new Map<string, unknown>());

export const isMade = (viewer: Viewer, key: string) => answersTo(viewer).has(key);

/**
 * A call that must count only once. A phone that has lost the answer repeats the call with the
 * same key. It then gets the first answer, and nothing changes again.
 */
export const changeCall = (world: World, change: (viewer: Viewer, call: Call) => unknown) =>
  viewerCall(world, (viewer, call) => {
    const answers = answersTo(viewer);
    if (!call.key) return change(viewer, call);
    if (!answers.has(call.key)) answers.set(call.key, change(viewer, call));
    return answers.get(call.key);
  });
