import { Router } from 'express';
import {
  execute,
  GraphQLError,
  parse,
  validate,
  type DocumentNode,
  type GraphQLSchema,
} from 'graphql';
import { readOrder, record, text, wrongCall } from '../control/readOrder';
import type { Service } from '../service';
import { withAddresses, withoutAddresses } from '../wire/here';
import { answer, logEntryOf, originOf } from '../wire/answer';
import { withHeaders } from '../wire/contract';
import { isRecord, type JsonRecord } from '../wire/json';
import type { World } from '../world';
import { unauthorized, writeErrors } from './errors';
import { eventRules, resolversOf } from './shares';

/** The one GraphQL address, which answers for every service that has a `graphql` part. */
export const graphql: Service = {
  calls: withHeaders('Authorization, Content-Type, x-api-key, x-amz-user-agent', {
    // The schema says what a query may hold, so these rules (`calls`) name only the members of the
    // body.
    'POST /graphql': { body: 'query, variables?, operationName?' },
  }),
  routes: { graphql: routes },
  orders: { event: pushEvent },
};

/**
 * Queries and mutations. The caller is the viewer of the token, or nobody if only the app's key was
 * sent.
 */
function routes(world: World, services: Service[]): Router {
  const { schema, fieldResolver } = world.subscriptions.rules;
  const rootValue = resolversOf(world, services);

  return Router().post('/', async (request, response) => {
    const { authorization } = request.headers;
    const viewer = world.viewers.find(world.tokens.holder(authorization) ?? '') ?? null;
    if (authorization ? !viewer : !request.headers['x-api-key']) {
      return answer(request, response, unauthorized, 401);
    }

    const { query, variables, operationName } = isRecord(request.body) ? request.body : {};
    const read = readDocument(schema, query);
    if ('errors' in read) {
      logEntryOf(response)!.breach = String(read.errors);
      return answer(request, response, { errors: writeErrors(read.errors) }, 400);
    }
    const { data, errors } = await execute({
      schema,
      fieldResolver,
      document: read.document,
      rootValue,
      contextValue: viewer,
      variableValues: isRecord(variables) ? withoutAddresses(variables, originOf(request)) : {},
      operationName: typeof operationName === 'string' ? operationName : undefined,
    });
    // `execute` returns no `data` at all if the variables don't fit the schema.
    if (data === undefined) logEntryOf(response)!.breach = String(errors);
    answer(request, response, {
      data: data ? withAddresses(data, originOf(request)) : null,
      ...(errors && { errors: writeErrors(errors) }),
    });
  });
}

function pushEvent(world: World, body: unknown, services: Service[]) {
  const order = readOrder(body, { field: text, payload: record }, ['field', 'payload']);
  const { field, payload } = order as { field: string; payload: JsonRecord };
  const { fields } = world.subscriptions;
  if (!fields.includes(field)) {
    throw wrongCall(`Nobody can subscribe to "${field}". Known are: ${fields.join(', ')}.`);
  }
  for (const { apply } of eventRules(services, field)) apply?.(world, payload);
  world.subscriptions.publish(field, payload);
}

export function readDocument(
  schema: GraphQLSchema,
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
