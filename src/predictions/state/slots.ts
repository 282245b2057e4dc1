import { integer, range } from '@/core/values/numbers';
import type { ResultRow } from '@/lineup/state/seasonRecords';
import { isNumeral, type Pick, type Places, type ResultMark } from './records';

/**
 * `participants` is how many songs compete. `positions` has a code for each place in the result.
 * The code says what the place leads to, such as the final. In the final itself, it is the number
 * of the place. Nobody can predict a place with a code below 0.
 */
export interface Field {
  participants?: number;
  positions?: Record<string, number>;
}

/** How many places can be predicted. */
export const slotCount = ({ participants = 0, positions = {} }: Field): number =>
  participants - Object.values(positions).filter((code) => code <= -1).length;

/** The codes (see `Field`) of the places that a prediction shows, beginning with the best place. */
export const slotCodes = ({ positions = {} }: Field): number[] =>
  Object.values(positions)
    .map(integer)
    .filter((code) => code >= 1);

export interface SlotGroup {
  code: number;
  /** The numbers of the group's places. The best place is number 1. */
  places: number[];
}

/**
 * The places grouped by what they lead to, such as the final. The best group comes first, and the
 * numbers of the places go on from one group to the next.
 */
export function slotGroups(codes: number[], firstPlace = 1): SlotGroup[] {
  const sorted = [...codes].sort((one, other) => one - other);
  return [...new Set(sorted)].map((code) => ({
    code,
    places: range(firstPlace + sorted.indexOf(code), firstPlace + sorted.lastIndexOf(code)),
  }));
}

/** The entry id in a place, or false if it is empty. */
export const entryIn = (places: Places, place: number): number | false =>
  integer(places[place]) || false;

/** The entry id in each place, in order. false stands for an empty place. */
export const picksOf = (places: Places, field: Field): (number | false)[] =>
  range(1, slotCount(field)).map((place) => entryIn(places, place));

export const isComplete = (places: Places, field: Field): boolean =>
  slotCount(field) > 0 && picksOf(places, field).every(Boolean);

/** Turns a list of picks into places: the first pick is for place 1. */
export const placesOf = (picks: Pick[]): Places =>
  Object.fromEntries(Array.from(picks, (pick, index) => [index + 1, pick]));

export const correctCount = ({ result }: { result: ResultMark[] }): number =>
  result.filter(({ correct }) => correct).length;

/** Points are rounded down to be shown and shared. */
export const pointsOf = ({ orderscore }: { orderscore?: number }): number =>
  Math.floor(Number(orderscore)) || 0;

export type PlaceMap = Record<string, { entryId: Pick; correct?: boolean }>;

/**
 * The places of a prediction, without its result.
 * @public No screen needs it today.
 */
export const localFormat = (places: Places): PlaceMap =>
  Object.fromEntries(
    Object.entries(places)
      .filter(([key]) => isNumeral(key))
      .map(([place, entryId]) => [place, { entryId }]),
  );

/**
 * Finds out on the device what was right: `correct` if the entry finished on exactly that place.
 * @public No screen needs it today: they show what the services have scored.
 */
export function predictionsWithResults(cid: number, rows: ResultRow[], places: Places): PlaceMap {
  const results = rows.filter(({ competition_id }) => competition_id === cid);
  if (!results.length) return localFormat(places);
  const judged = Object.entries(localFormat(places)).flatMap(([place, { entryId }]) => {
    const row = results.find(({ entry_id }) => entry_id === entryId);
    return row ? [[place, { entryId, correct: row.final_position === Number(place) }]] : [];
  });
  return Object.fromEntries(judged);
}
