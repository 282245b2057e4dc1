import * as v from '@/core/shapes';

export const GET_STREAM = `query GetStream { DAVEVIRUgetStreamSchedule { schedule } }`;
export const ON_CREATE_STREAM = `subscription OnCreateStream { onCreateStream { schedule } }`;

const streamItem = v.object({
  /** In seconds since 1970, like `endTime`. */
  startTime: v.numeric,
  endTime: v.numeric,
  videoId: v.maybe(v.text),
  title: v.maybe(v.string()),
  /** 1 for a live stream. */
  live: v.maybe(v.numeric),
  /** At which second of its video a recorded item begins. */
  startPoint: v.maybe(v.numeric),
  /** The logo over the picture, as JSON text. */
  bug: v.maybe(v.string()),
  /** The id of the item's live blog. */
  lrId: v.maybe(v.text),
});
export type StreamItem = v.Infer<typeof streamItem>;

/** A schedule that can't be read counts as missing. */
const withSchedule = v.nullish(v.object({ schedule: v.maybe(v.json(v.listOf(streamItem))) }));
export const streamAnswer = v.object({ DAVEVIRUgetStreamSchedule: withSchedule });
export const streamEvent = v.object({ onCreateStream: withSchedule });

/** The current item, and the next one. If two are current, the one later in the list counts. */
export function onAir(schedule: StreamItem[], now: number) {
  const coming = schedule.filter(({ startTime }) => now < startTime);
  return {
    current: schedule.findLast(({ startTime, endTime }) => startTime <= now && now < endTime),
    next: coming.sort((one, other) => one.startTime - other.startTime).at(0),
  };
}
