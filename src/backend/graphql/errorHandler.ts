import { meaningOf } from '@/core/values/failures';

import { refreshToken } from '../http/renewal';
import { storedUser } from '../user/currentUser';

/**
 * Returns the token for another try if the service has refused the one that was sent, and
 * `undefined` after any other failure. If the stored token has changed meanwhile, it was renewed
 * already.
 */
export async function errorHandler(failure: unknown, token?: string): Promise<string | undefined> {
  if (meaningOf(failure) !== 'signIn') return undefined;
  const { accessToken } = storedUser();
  if (accessToken !== token) return accessToken;
  return refreshToken().catch(() => undefined);
}
