import { Router } from 'express';
import { execute, GraphQLError, parse, validate, type DocumentNode } from 'graphql';
import { answer } from '../wire/answer';
import { isRecord } from '../wire/json';
import type { World } from '../world';
import { unauthorized, writeErrors } from './errors';
import { rootValue } from './resolvers';
import { schema } from './schema';

/** Queries and mutations. A call is made by the user of its token, or by nobody with the app's key. */
export function graphqlService(world: World): Router {
  return Router().post('/', async (request, response) => {
    const { authorization } = request.headers;
    const viewer = world.viewers.find(world.tokens.holder(authorization) ?? '') ?? null;
    if (authorization ? !viewer : !request.headers['x-api-key']) {
      return answer(request, response, unauthorized, 401);
    }

    const { query, variables, operationName } = isRecord(request.body) ? request.body : {};
    const read = readDocument(query);
    if ('errors' in read)
      return answer(request, response, { errors: writeErrors(read.errors) }, 400);
    const { data, errors } = await execute({
      schema,
      document: read.document,
      rootValue,
      contextValue: { world, viewer },
      variableValues: isRecord(variables) ? variables : {},
      operationName: typeof operationName === 'string' ? operationName : undefined,
    });
    answer(request, response, {
      data: data ?? null,
      ...(errors && { errors: writeErrors(errors) }),
    });
  });
}

export function readDocument(
  text: unknown,
): { document: DocumentNode } | { errors: readonly GraphQLError[] } {
  try {
    const document = parse(String(text));
    const errors = validate(schema, document);
    return errors.length ? { errors } : { document };
  } catch (error) {
    return { errors: [error as GraphQLError] };
  }
}
