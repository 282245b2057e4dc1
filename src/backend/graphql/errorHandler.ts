import { refreshToken } from '../http/refreshFetch';
import { storedUser } from '../user/currentUser';
import { GraphqlFailure } from './GraphqlFailure';

/**
 * Gives the token to ask again with when the service has refused the one that was sent, and nothing
 * for any other failure. A token that is no longer the stored one has been renewed meanwhile.
 */
export async function errorHandler(failure: unknown): Promise<string | undefined> {
  if (!(failure instanceof GraphqlFailure) || !failure.isRefusal) return undefined;
  const { accessToken } = storedUser();
  if (accessToken !== failure.token) return accessToken;
  return refreshToken().catch(() => undefined);
}
