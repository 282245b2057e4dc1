import { Refusal } from '../wire/refusal';

/** A year may come as text. It must be that of a living person. */
export function readBirthYear(given: unknown): number {
  const year = Number(given);
  const age = new Date().getFullYear() - year;
  if (!Number.isInteger(year) || age < 0 || age > 130) throw new Refusal(400, 'INVALID_INPUT');
  return year;
}

/** A postal code has five digits. An empty one removes the code that is stored. */
export function readPostalCode(given: unknown): string | null {
  const code = String(given ?? '').replaceAll(' ', '');
  if (code && !/^\d{5}$/.test(code)) throw new Refusal(400, 'INVALID_DEMOGRAPHIC');
  return code || null;
}
