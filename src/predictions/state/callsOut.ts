import { submitPrediction } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import type { PredictionChange } from './changes';

interface Call {
  change: PredictionChange;
  userId: string;
  end: Promise<unknown>;
}

/** The calls that have no answer yet. */
const out = new Set<Call>();

const sentAt = new WeakMap<PredictionChange, number>();

/**
 * After so many milliseconds without an answer, a call may be lost, so its change may be sent once
 * more.
 */
const SILENCE = 8000;

export const wasJustSent = (change: PredictionChange): boolean =>
  Date.now() - (sentAt.get(change) ?? -Infinity) < SILENCE;

export const submit = (change: PredictionChange) =>
  forViewer(async (_, getState, { userId }) => {
    const { cid, places: prediction } = change;
    const body = { cid, userId, udid: getState().app.deviceID, prediction };
    const call = { change, userId, end: submitPrediction(body, { keepalive: true }) };
    sentAt.set(change, Date.now());
    out.add(call);
    await call.end.finally(() => out.delete(call));
  });

/**
 * Resolves when all calls with older choices of the viewer have ended, so that none can reach the
 * service any more.
 */
export async function olderCallsOver(userId: string, { cid, places }: PredictionChange) {
  const older = [...out].filter(
    (call) => call.userId === userId && call.change.cid === cid && call.change.places !== places,
  );
  await Promise.allSettled(older.map(({ end }) => end));
}
