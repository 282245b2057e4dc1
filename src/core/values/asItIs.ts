/**
 * Nearly everything that arrives is right as it is, and seeing that takes a fraction of the time
 * that the library needs to build a copy. A "no" here only means that the library has to look.
 */
export type Fits = (value: unknown) => boolean;

/** What is looked at of one of the library's schemas. */
interface Schema {
  type: string;
  pipe?: unknown;
  wrapped?: Schema;
  default?: unknown;
  options?: unknown;
  asItIs?: { fits: Fits; pipe: unknown };
}

/** Notes which values a shape gives back unchanged. A step that is piped on later ends that. */
export const knowing = <Of extends Schema>(shape: Of, fits: Fits): Of => ({
  ...shape,
  asItIs: { fits, pipe: shape.pipe },
});

export function fitsOf({ type, pipe, wrapped, asItIs, ...rest }: Schema): Fits {
  if (asItIs && asItIs.pipe === pipe) return asItIs.fits;
  if (pipe) return () => false;
  if (type === 'string') return (value) => typeof value === 'string';
  if (type === 'unknown') return (value) => value !== undefined;
  if (type === 'union') return fitsOf((rest.options as Schema[])[0]);
  if (type !== 'optional' || !wrapped || rest.default !== undefined) return () => false;
  const fits = fitsOf(wrapped);
  return (value) => value === undefined || fits(value);
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && !Array.isArray(value);

export function fitsMembers(members: Record<string, Schema>): Fits {
  const names = Object.keys(members);
  const tests = Object.values(members).map(fitsOf);
  return (value) => {
    if (!isRecord(value)) return false;
    for (let at = 0; at < names.length; at++) if (!tests[at](value[names[at]])) return false;
    return true;
  };
}
