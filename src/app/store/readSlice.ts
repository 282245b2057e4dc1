import * as v from '@/core/shapes';
import type { RootState } from '@/core/store/RootState';
import { membersOf } from '@/core/values/failures';
import { slices } from './rootReducer';

const kindOf = (value: unknown) => {
  if (!value || typeof value !== 'object') return 'plain';
  return Array.isArray(value) ? 'list' : 'record';
};

/**
 * Returns a stored slice as its screens need it, or `undefined` if it can't serve them. Members that
 * its version of the app didn't have yet get their initial values.
 */
export function readSlice(slice: string, value: unknown): unknown {
  if (!Object.hasOwn(slices, slice)) return undefined;
  const reducer = slices[slice as keyof RootState];
  const initial = reducer(undefined, { type: 'start' });
  if (kindOf(value) !== kindOf(initial)) return undefined;
  const found = v.tryRead(reducer.stored ?? v.unknown(), { ...initial, ...membersOf(value) });
  // Members that the slice's own shape names are checked by that shape.
  const named = membersOf(membersOf(reducer.stored).entries);
  const fits = Object.entries(membersOf(initial)).every(
    ([member, first]) =>
      member in named ||
      kindOf(first) === 'plain' ||
      kindOf(first) === kindOf(membersOf(found)[member]),
  );
  return fits ? found : undefined;
}
