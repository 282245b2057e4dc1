import * as v from '@/core/shapes';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { membersOf } from '@/core/values/failures';
import { slices } from './slices';

const kindOf = (value: unknown) => {
  if (!value || typeof value !== 'object') return 'plain';
  return Array.isArray(value) ? 'list' : 'record';
};

/**
 * Returns a stored slice in the shape that the app needs, or `undefined` if it is damaged. Members
 * that are new since it was stored get their initial values.
 */
export function readSlice(slice: string, value: unknown): unknown {
  if (!Object.hasOwn(slices, slice)) return undefined;
  const reducer = slices[slice as keyof RootState];
  const initial = reducer(undefined, { type: 'start' });
  if (kindOf(value) !== kindOf(initial)) return undefined;
  const isComplete = Object.keys(initial).every((member) => member in membersOf(value));
  const full = isComplete ? value : { ...initial, ...membersOf(value) };
  const found = reducer.stored ? v.tryRead(reducer.stored, full) : full;
  // The slice's own shape has checked the members that it names. Of all others, check only that a
  // list is still a list, and a record a record.
  const named = membersOf(membersOf(reducer.stored).entries);
  const fits = Object.entries(membersOf(initial)).every(
    ([member, first]) =>
      member in named ||
      kindOf(first) === 'plain' ||
      kindOf(first) === kindOf(membersOf(found)[member]),
  );
  return fits ? found : undefined;
}

/**
 * The part of a slice that the app keeps if it can't read the slice, or after two crashes in a row.
 * `undefined` if nothing is left. The value may be anything.
 */
export function vitalPart(slice: string, value: unknown): unknown {
  if (!Object.hasOwn(slices, slice) || kindOf(value) !== 'record') return undefined;
  const { vital } = slices[slice as keyof RootState] as Reducer<unknown>;
  try {
    // Leave out what an older version of the app didn't store yet. `readSlice` gives it its initial
    // value.
    const members = Object.entries(membersOf(vital?.(value)));
    const part = members.filter(([, member]) => member !== undefined);
    return part.length ? readSlice(slice, Object.fromEntries(part)) : undefined;
  } catch {
    return undefined;
  }
}
