import { meaningOf } from '@/core/values/failures';

import { renewAfterRefusal } from '../http/renewal';
import { storedUser } from '../user/currentUser';

export const isQuery = (document: string): boolean => !/^\s*mutation\b/.test(document);

/**
 * Under this name, `healthOf` and `renewAfterRefusal` treat all GraphQL calls as calls to one
 * service.
 */
export const GRAPHQL = 'graphql';

/**
 * If the service has refused `token`, returns another for a second try: the stored token if it has
 * changed meanwhile, and otherwise a new one. `call` identifies the call for `renewAfterRefusal`.
 * For a query or a mutation, `call` must be its text, so that `isQuery` can tell the two apart.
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
