import { Refusal } from '../../wire/refusal';

/** An e-mail address as accounts store it. */
export function readAddress(given: unknown): string {
  const address = String(given ?? '').toLowerCase();
  if (!/^[^\s@<>]+@[^\s@<>]+\.[^\s@.<>]+$/.test(address))
    throw new Refusal(400, 'INVALID_EMAIL_FORMAT');
  return address;
}
