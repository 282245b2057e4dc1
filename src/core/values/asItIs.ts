/**
 * A quick check whether a value already is as its shape wants it, which is nearly always so. The
 * library that reads shapes would build a copy, which takes many times longer. After a "no", the
 * library must look.
 */
export type Fits = (value: unknown) => boolean;

/** The parts of the library's schemas that are used here. */
interface Schema {
  type: string;
  pipe?: unknown;
  wrapped?: Schema;
  default?: unknown;
  options?: unknown;
  item?: unknown;
  value?: unknown;
  asItIs?: { fits: Fits; pipe: unknown };
}

/**
 * Adds the quick check to a shape. A shape that is made of this one with `pipe` doesn't have the
 * check.
 */
export const knowing = <Of extends Schema>(shape: Of, fits: Fits): Of => ({
  ...shape,
  asItIs: { fits, pipe: shape.pipe },
});

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && !Array.isArray(value);

/** For a record whose values all fit. */
export const fitsValues =
  (fits: Fits): Fits =>
  (value) =>
    isRecord(value) && !Object.hasOwn(value, '__proto__') && Object.values(value).every(fits);

/** By the kind of schema: the empty values that it accepts and returns unchanged. */
const EMPTY: Record<string, unknown[]> = {
  optional: [undefined],
  nullable: [null],
  nullish: [undefined, null],
};

export function fitsOf({ type, pipe, wrapped, asItIs, ...rest }: Schema): Fits {
  if (asItIs && asItIs.pipe === pipe) return asItIs.fits;
  if (pipe) return () => false;
  if (type === 'string' || type === 'boolean') return (value) => typeof value === type;
  if (type === 'number') return Number.isFinite;
  if (type === 'unknown') return (value) => value !== undefined;
  if (type === 'union') return fitsOf((rest.options as Schema[])[0]);
  if (type === 'picklist') return (value) => (rest.options as unknown[]).includes(value);
  if (type === 'record') return fitsValues(fitsOf(rest.value as Schema));
  if (type === 'array') {
    const fits = fitsOf(rest.item as Schema);
    return (value) => Array.isArray(value) && value.every(fits);
  }
  if (!(type in EMPTY) || !wrapped || rest.default !== undefined) return () => false;
  const fits = fitsOf(wrapped);
  return (value) => EMPTY[type].includes(value) || fits(value);
}

export function fitsMembers(members: Record<string, Schema>): Fits {
  const names = Object.keys(members);
  const tests = Object.values(members).map(fitsOf);
  return (value) => {
    if (!isRecord(value)) return false;
    for (let at = 0; at < names.length; at++) if (!tests[at](value[names[at]])) return false;
    return true;
  };
}
