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

import { roughTime } from './calendar';
import { fitsMembers, fitsOf, fitsValues, isRecord, knowing } from './values/asItIs';
import { Failure, type Meaning } from './values/failures';
import { fromJson } from './values/fromJson';

/**
 * Reads data from outside: `import * as v from '@/core/shapes'`. Import `valibot` only here, so
 * that all data is read with the same tolerance.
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
    // `valibot` would take a list for an object, and accept it if every member is optional. So it
    // gets a text instead, which it refuses.
    return loose['~run']({ value: Array.isArray(value) ? 'a list' : value }, config);
  };
  return knowing({ ...loose, '~run': run }, fits);
}

/** An object with at least these members. It keeps all others, but its type doesn't have them. */
export const object = namedMembers as typeof exactObject;

/** A number or a text. It stays as it is. */
export const numberOrText = knowing(
  union([number(), string()]),
  (value) => typeof value === 'string' || Number.isFinite(value),
);

/** A number, or a text with one. Both 3 and "3" become 3. */
export const numeric = knowing(
  pipe(
    numberOrText,
    transform((value) => (typeof value === 'string' && !value.trim() ? NaN : Number(value))),
    check((value) => Number.isFinite(value)),
  ),
  Number.isFinite,
);

/** A text. Some services send a number instead, as for ids. Both 3 and "3" become "3". */
export const text = knowing(pipe(numberOrText, transform(String)), fitsOf(string()));

/** A time, in milliseconds. Services may also send it in seconds or as a date. */
export const instant = knowing(
  pipe(
    numberOrText,
    transform(roughTime),
    check((time) => time > 0 && !Number.isNaN(new Date(time).getTime())),
  ),
  (value) => typeof value === 'number' && roughTime(value) === value && value > 0,
);

/** Missing or null becomes `undefined`. Anything else must fit. */
export function orMissing<Of extends Shape>(shape: Of) {
  const fits = fitsOf(shape);
  const read = pipe(
    nullish(shape),
    transform((value) => value ?? undefined),
  );
  return knowing(optional(read), (value) => value === undefined || (value !== null && fits(value)));
}

/**
 * For what a screen can do without: if it is missing, null or unreadable, it becomes `undefined`.
 */
export const maybe = <Of extends Shape>(shape: Of) => fallback(orMissing(shape), undefined);

/** A value, or a text that holds it as JSON. */
export const json = <Of extends Shape>(shape: Of) => pipe(unknown(), transform(fromJson), shape);

/** A list, without the items that can't be read. Anything but a list fails. */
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

const isEmptyList = (value: unknown) => Array.isArray(value) && !value.length;

/**
 * A record of items by their key, without those that can't be read. Some services send an empty
 * list in place of an empty record.
 */
export function tableOf<Of extends Shape>(item: Of) {
  const fits = fitsOf(item);
  const table = pipe(
    custom<Record<string, unknown>>((value) => isRecord(value) || isEmptyList(value)),
    transform((items) => {
      const readable: Record<string, Infer<Of>> = {};
      for (const key of Object.keys(items)) {
        const result = safeParse(item, items[key]);
        if (result.success && key !== '__proto__') readable[key] = result.output;
      }
      return readable;
    }),
  );
  return knowing(table, fitsValues(fits));
}

/**
 * Thrown when data can't be read. The message names the field that doesn't fit, but never its
 * value, which may be personal.
 */
export class Unreadable extends Failure {
  override name = 'Unreadable';

  constructor(place?: string | null, meaning: Meaning = 'no') {
    super({ message: `What has arrived can't be read${place ? ` at "${place}"` : ''}.`, meaning });
  }
}

/**
 * Returns the value as its shape describes it, or throws `Unreadable`. Without a shape its type is
 * `unknown`.
 */
export function read<Of extends Shape = Shape>(shape: Of | undefined, value: unknown): Infer<Of> {
  if (!shape) return value;
  const result = safeParse(shape, value, { abortEarly: true });
  if (result.success) return result.output;
  // A text here is an answer that isn't JSON. It comes from a gateway or the login page of a Wi-Fi,
  // not from the service, so the same call may work later.
  throw new Unreadable(getDotPath(result.issues[0]), typeof value === 'string' ? 'later' : 'no');
}

/** As `read`, but returns `undefined` if the value can't be read. */
export function tryRead<Of extends Shape>(shape: Of, value: unknown): Infer<Of> | undefined {
  const result = safeParse(shape, value, { abortEarly: true });
  return result.success ? result.output : undefined;
}
