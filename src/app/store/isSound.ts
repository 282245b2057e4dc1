import * as v from '@/core/shapes';
import type { RootState } from '@/core/store/RootState';
import { membersOf } from '@/core/values/failures';
import { slices } from './rootReducer';

const kindOf = (value: unknown) => {
  if (!value || typeof value !== 'object') return 'plain';
  return Array.isArray(value) ? 'list' : 'record';
};

/** Whether a stored slice has the shape that its screens need. */
export function isSound(slice: string, value: unknown): boolean {
  if (!Object.hasOwn(slices, slice)) return false;
  const reducer = slices[slice as keyof RootState];
  const initial = reducer(undefined, { type: 'start' });
  if (kindOf(value) !== kindOf(initial)) return false;
  if (reducer.stored && !v.is(reducer.stored, value)) return false;
  // Members that the slice's own shape names are checked by that shape.
  const named = membersOf(membersOf(reducer.stored).entries);
  return Object.entries(membersOf(initial)).every(
    ([member, first]) =>
      member in named ||
      kindOf(first) === 'plain' ||
      kindOf(first) === kindOf(membersOf(value)[member]),
  );
}
