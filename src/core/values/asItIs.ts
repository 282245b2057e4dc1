/**
 * Checks quickly whether a value already fits its shape, which is nearly always so. It can then be
 * used as it is. If not, `valibot` reads it, which takes many times longer, because it builds a
 * copy.
 */
export type Fits = (value: unknown) => boolean;

/** The parts of `valibot`'s schemas that are used here, and `asItIs`, which `knowing` adds. */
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
 * Gives a shape a quick check of its own, `fits`. If `v.pipe` later adds steps to the shape, the
 * check is no longer used, because it doesn't know these steps.
 */
export const knowing = <Of extends Schema>(shape: Of, fits: Fits): Of => ({
  ...shape,
  asItIs: { fits, pipe: shape.pipe },
});

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && !Array.isArray(value);

/** The check for a record: all of its values must fit. */
export const fitsValues =
  (fits: Fits): Fits =>
  (value) =>
    isRecord(value) && !Object.hasOwn(value, '__proto__') && Object.values(value).every(fits);

/**
 * Schemas of these kinds, such as `v.optional(…)`, also accept an empty value, and return it
 * unchanged.
 */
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
