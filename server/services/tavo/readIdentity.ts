import { readRecord } from '../../wire/json';
import { Refusal } from '../../wire/refusal';

export interface Identity {
  id: string;
  email: string;
  firstName: string;
  lastName: string;
}

/**
 * Reads who has signed in with Google or Apple, from the token of that sign-in. Accepts only tokens
 * of the app's stand-in for the sign-in dialog, which have no signature to check.
 */
export function readIdentity(provider: string, token: unknown): Identity {
  const claims = readClaims(String(token));
  const isGood =
    claims.iss === provider && Number(claims.exp) * 1000 > Date.now() && Boolean(claims.sub);
  if (!isGood) throw new Refusal(400, 'INVALID_EXTERNAL_TOKEN');
  return {
    id: String(claims.sub),
    email: String(claims.email ?? ''),
    firstName: String(claims.given_name ?? ''),
    lastName: String(claims.family_name ?? ''),
  };
}

function readClaims(token: string): Record<string, unknown> {
  return readRecord(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString('utf8'));
}
