import type { JsonRecord } from '../wire/json';
import { Refusal } from '../wire/refusal';
import type { Viewer } from './viewers';

/** Refuses a call from another device than that of the last login. */
export function checkDevice({ udid }: Viewer, body: JsonRecord) {
  if (udid && udid !== body.udid) throw new Refusal(400, 'UDID_MISMATCH');
}
