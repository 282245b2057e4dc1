import { meaningOf } from '@/core/values/failures';

import { renewAfterRefusal } from '../http/renewal';
import { storedUser } from '../user/currentUser';

export const isQuery = (document: string): boolean => !/^\s*mutation\b/.test(document);

/**
 * The service's name for `healthOf`, and for `renewAfterRefusal`, where it stands for all its
 * calls.
 */
export const GRAPHQL = 'graphql';

/**
 * Returns the token for another try if the service has refused the one that was sent, and
 * `undefined` after any other failure. If the stored token has changed meanwhile, it was renewed
 * already. `call` is what was refused: it causes no second renewal until `noteAccepted` is called.
 */
export async function errorHandler(
  failure: unknown,
  token: string | undefined,
  call: string,
): Promise<string | undefined> {
  if (meaningOf(failure) !== 'signIn') return undefined;
  const { accessToken } = storedUser();
  if (accessToken !== token) return accessToken;
  return renewAfterRefusal([call, GRAPHQL], failure, !isQuery(call)).catch(() => undefined);
}
