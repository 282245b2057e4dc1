import { buildSchema, defaultFieldResolver } from 'graphql';
import type { Viewer } from '../contest/viewers';
import type { GraphqlShare, Service } from '../service';
import type { World } from '../world';
import { notYours, serviceError } from './errors';
import type { SubscriptionRules } from './subscriptions';

/**
 * What the schemas of the services build on: the types that they extend, the type `AWSJSON`, and
 * `@maybe`, which marks the fields that a service may leave out.
 */
const ROOTS = /* GraphQL */ `
  "The service needn't tell it."
  directive @maybe on FIELD_DEFINITION

  scalar AWSJSON
  type Query
  type Mutation
  type Subscription
`;

const sharesOf = (services: Service[]) => services.flatMap((service) => service.graphql ?? []);

export const eventRules = (services: Service[], field: string) =>
  sharesOf(services).flatMap((share) => share.events?.[field] ?? []);

/**
 * Makes the rules for all subscriptions. Queries and mutations use two of these rules too: `schema`
 * and `fieldResolver`. The world is made only after the rules, so they call `world` when they need
 * it.
 */
export function subscriptionRules(services: Service[], world: () => World): SubscriptionRules {
  return {
    fieldResolver: (source, args, viewer, info) => {
      const value = defaultFieldResolver(source, args, viewer, info);
      const { sparse } = world();
      if (!sparse) return value;
      const marks = info.parentType.getFields()[info.fieldName].astNode?.directives ?? [];
      if (marks.some(({ name }) => name.value === 'maybe')) return null;
      // With "gaps" (see `Sparse`), each list in the answer to a query gets one more item, which
      // can't be read. The app gets null for this item, and the error beside the data.
      const isBroken =
        sparse === 'gaps' && info.operation.operation === 'query' && Array.isArray(value);
      return isBroken ? [...value, serviceError('MappingTemplate', 'Broken item.')] : value;
    },
    schema: buildSchema([ROOTS, ...sharesOf(services).map((share) => share.schema)].join('\n')),
    mayHear: (field, userId, args, event) => {
      const viewer = world().viewers.find(userId ?? '') ?? null;
      return eventRules(services, field).every(
        ({ mayHear }) => mayHear?.(world(), viewer, args, event) ?? true,
      );
    },
  };
}

/**
 * The functions that answer the queries and mutations, by name. GraphQL calls them with the
 * arguments and the viewer.
 */
export function resolversOf(world: World, services: Service[]) {
  const resolvers = sharesOf(services).flatMap(({ own = {}, open = {} }) => [
    ...Object.entries(open),
    ...Object.entries(own).map(([name, give]) => [name, onlyOwn(name, give)] as const),
  ]);
  return Object.fromEntries(
    resolvers.map(([name, give]) => [
      name,
      (args: unknown, viewer: Viewer | null) => give(world, viewer, args),
    ]),
  );
}

type Resolver<Kind extends 'own' | 'open'> = NonNullable<GraphqlShare[Kind]>[string];

function onlyOwn(name: string, give: Resolver<'own'>): Resolver<'open'> {
  return (world, viewer, args) => {
    const named = args.userId ?? args.input?.userId;
    if (!viewer || (named !== undefined && named !== viewer.userId)) throw notYours(name);
    return give(world, viewer, args);
  };
}
