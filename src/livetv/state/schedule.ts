import * as v from '@/core/shapes';

export const GET_STREAM = `query GetStream { DAVEVIRUgetStreamSchedule { schedule } }`;
export const ON_CREATE_STREAM = `subscription OnCreateStream { onCreateStream { schedule } }`;

const streamItem = v.object({
  /** In seconds, like `endTime`. */
  startTime: v.numeric,
  endTime: v.numeric,
  videoId: v.maybe(v.text),
  title: v.maybe(v.string()),
  /** 1 for a live stream. */
  live: v.maybe(v.numeric),
  /** So many seconds into its video a recorded item begins. */
  startPoint: v.maybe(v.numeric),
  /** JSON text of the logo over the picture. */
  bug: v.maybe(v.string()),
  /** Its live blog. */
  lrId: v.maybe(v.text),
});
export type StreamItem = v.Infer<typeof streamItem>;

/** A schedule that can't be read is none. */
const withSchedule = v.nullish(v.object({ schedule: v.maybe(v.json(v.listOf(streamItem))) }));
export const streamAnswer = v.object({ DAVEVIRUgetStreamSchedule: withSchedule });
export const streamEvent = v.object({ onCreateStream: withSchedule });

/** What is on at a moment, and what starts first after it. Of two that are on, the later listed. */
export function onAir(schedule: StreamItem[], now: number) {
  const coming = schedule.filter(({ startTime }) => now < startTime);
  return {
    current: schedule.findLast(({ startTime, endTime }) => startTime <= now && now < endTime),
    next: coming.sort((one, other) => one.startTime - other.startTime).at(0),
  };
}
