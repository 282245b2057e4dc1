/*
 * Ties the parts of the groups service together for the server. The comparisons belong to groups
 * but answer below `friends`, next to the group routes and the GraphQL fields.
 */
import { count, readOrder } from '../../control/readOrder';
import type { Service } from '../../service';
import { comparisons } from './comparisons';
import { groupsJoinedBy, limitsIn, memberRecord } from './records';
import { own } from './resolvers';
import { routes } from './routes';
import { schema } from './schema';
import { calls } from './contract';

/** The viewers' groups: who is in them, their watch parties, and how their members compare. */
export const groups: Service = {
  calls,
  routes: { groups: routes, friends: comparisons },
  graphql: { schema, own },
  statistics: (world, viewer) => ({ groups: groupsJoinedBy(world, viewer).length }),
  settle: (_, viewer) => {
    memberRecord(viewer).isKnown = true;
  },
  orders: {
    // Writes into the world's own limits, so the new numbers hold from the next call on.
    groups: (world, body) =>
      Object.assign(limitsIn(world), readOrder(body, { maxGroups: count, maxMembers: count })),
  },
};
