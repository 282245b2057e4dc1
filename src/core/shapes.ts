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

import { fromJson } from './values/fromJson';

/**
 * How whatever comes from outside is read: `import * as v from '@/core/shapes'`. The library is
 * taken through this file alone, since a browser then gets only the parts that are named here.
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

/** Members that it doesn't name pass and are kept; the type knows only the named ones. */
const namedMembers = (entries: Parameters<typeof exactObject>[0]): unknown => {
  const loose = looseObject(entries);
  // The library takes a list for an object, which then lacks only what may be missing.
  const run: (typeof loose)['~run'] = (dataset, config) =>
    loose['~run'](Array.isArray(dataset.value) ? { value: 'a list' } : dataset, config);
  return { ...loose, '~run': run };
};
export const object = namedMembers as typeof exactObject;

const isRecord = (value: unknown) => !!value && typeof value === 'object' && !Array.isArray(value);

/** 3 or "3", left as it came. */
export const numberOrText = union([number(), string()]);

/** 3 or "3", as the number. */
export const numeric = pipe(
  numberOrText,
  transform((value) => (typeof value === 'string' && !value.trim() ? NaN : Number(value))),
  check((value) => Number.isFinite(value)),
);

/** 3 or "3", as the text: for ids. */
export const text = pipe(numberOrText, transform(String));

/** Missing or null, it is `undefined`; what is there has to be readable. */
export const orMissing = <Of extends Shape>(shape: Of) =>
  optional(
    pipe(
      nullish(shape),
      transform((value) => value ?? undefined),
    ),
  );

/** What a screen can do without: missing, null or unreadable, it is `undefined`. */
export const maybe = <Of extends Shape>(shape: Of) => fallback(orMissing(shape), undefined);

/** A value that may come as JSON in a text. */
export const json = <Of extends Shape>(shape: Of) => pipe(unknown(), transform(fromJson), shape);

/** A list without its unreadable items. What is no list is unreadable itself. */
export const listOf = <Of extends Shape>(item: Of) =>
  pipe(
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

/** Items by their key, without the unreadable ones. */
export const tableOf = <Of extends Shape>(item: Of) =>
  pipe(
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

/** @deprecated Checks nothing. It stands where a call has not got its shape yet. */
export const unread = <Value>(): Shape<Value> => custom<Value>(() => true);
