import {
  array,
  check,
  custom,
  fallback,
  getDotPath,
  looseObject,
  nullish,
  number,
  optional,
  pipe,
  safeParse,
  string,
  transform,
  union,
  unknown,
  type GenericSchema,
  type InferOutput,
  type object as exactObject,
} from 'valibot';

import { fitsMembers, fitsOf, isRecord, knowing } from './values/asItIs';
import { fromJson } from './values/fromJson';

/**
 * How whatever comes from outside is read: `import * as v from '@/core/shapes'`. The library is
 * taken through this file alone, so that everybody reads with the same leniency.
 */
export {
  array,
  boolean,
  check,
  fallback,
  is,
  lazy,
  literal,
  nullable,
  nullish,
  number,
  optional,
  picklist,
  pipe,
  record,
  string,
  transform,
  tuple,
  union,
  unknown,
} from 'valibot';

export type Shape<Value = unknown> = GenericSchema<unknown, Value>;
export type Infer<Of extends Shape> = InferOutput<Of>;

function namedMembers(entries: Parameters<typeof exactObject>[0]): unknown {
  const loose = looseObject(entries);
  const fits = fitsMembers(entries);
  const run = ({ value }: { value: unknown }, config: Parameters<(typeof loose)['~run']>[1]) => {
    if (fits(value)) return { typed: true, value };
    // The library takes a list for an object, which then lacks only what may be missing.
    return loose['~run']({ value: Array.isArray(value) ? 'a list' : value }, config);
  };
  return knowing({ ...loose, '~run': run }, fits);
}

/** Members that it doesn't name pass and are kept; the type knows only the named ones. */
export const object = namedMembers as typeof exactObject;

/** 3 or "3", left as it came. */
export const numberOrText = knowing(
  union([number(), string()]),
  (value) => typeof value === 'string' || Number.isFinite(value),
);

/** 3 or "3", as the number. */
export const numeric = knowing(
  pipe(
    numberOrText,
    transform((value) => (typeof value === 'string' && !value.trim() ? NaN : Number(value))),
    check((value) => Number.isFinite(value)),
  ),
  Number.isFinite,
);

/** 3 or "3", as the text: for ids. */
export const text = knowing(pipe(numberOrText, transform(String)), fitsOf(string()));

/** Missing or null, it is `undefined`; what is there has to be readable. */
export function orMissing<Of extends Shape>(shape: Of) {
  const fits = fitsOf(shape);
  const read = pipe(
    nullish(shape),
    transform((value) => value ?? undefined),
  );
  return knowing(optional(read), (value) => value === undefined || (value !== null && fits(value)));
}

/** What a screen can do without: missing, null or unreadable, it is `undefined`. */
export const maybe = <Of extends Shape>(shape: Of) => fallback(orMissing(shape), undefined);

/** A value that may come as JSON in a text. */
export const json = <Of extends Shape>(shape: Of) => pipe(unknown(), transform(fromJson), shape);

/** A list without its unreadable items. What is no list is unreadable itself. */
export function listOf<Of extends Shape>(item: Of) {
  const fits = fitsOf(item);
  const list = pipe(
    array(unknown()),
    transform((items) => {
      const readable: Infer<Of>[] = [];
      for (const value of items) {
        const result = safeParse(item, value);
        if (result.success) readable.push(result.output);
      }
      return readable;
    }),
  );
  return knowing(list, (value) => Array.isArray(value) && value.every(fits));
}

/** Items by their key, without the unreadable ones. */
export function tableOf<Of extends Shape>(item: Of) {
  const fits = fitsOf(item);
  const table = pipe(
    custom<Record<string, unknown>>(isRecord),
    transform((items) => {
      const readable: Record<string, Infer<Of>> = {};
      for (const key of Object.keys(items)) {
        const result = safeParse(item, items[key]);
        if (result.success && key !== '__proto__') readable[key] = result.output;
      }
      return readable;
    }),
  );
  return knowing(
    table,
    (value) =>
      isRecord(value) && !Object.hasOwn(value, '__proto__') && Object.values(value).every(fits),
  );
}

/** Names the place and never the value, which may be somebody's own. */
export class Unreadable extends Error {
  override name = 'Unreadable';

  constructor(place?: string | null) {
    super(`What has arrived can't be read${place ? ` at "${place}"` : ''}.`);
  }
}

/** The value as its shape gives it; throws `Unreadable`. Without a shape it stays `unknown`. */
export function read<Of extends Shape = Shape>(shape: Of | undefined, value: unknown): Infer<Of> {
  if (!shape) return value;
  const result = safeParse(shape, value, { abortEarly: true });
  if (result.success) return result.output;
  throw new Unreadable(getDotPath(result.issues[0]));
}

/** The same for what fails nobody's call, such as a push message: `undefined` when unreadable. */
export function tryRead<Of extends Shape>(shape: Of, value: unknown): Infer<Of> | undefined {
  const result = safeParse(shape, value, { abortEarly: true });
  return result.success ? result.output : undefined;
}
