import { refreshToken } from '../http/renewal';
import { storedUser } from '../user/currentUser';
import { GraphqlFailure } from './GraphqlFailure';

/**
 * Returns the token for another try if the service has refused the one that was sent, and
 * `undefined` after any other failure. If the stored token has changed meanwhile, it was renewed
 * already.
 */
export async function errorHandler(failure: unknown): Promise<string | undefined> {
  if (!(failure instanceof GraphqlFailure) || !failure.isRefusal) return undefined;
  const { accessToken } = storedUser();
  if (accessToken !== failure.token) return accessToken;
  return refreshToken().catch(() => undefined);
}
