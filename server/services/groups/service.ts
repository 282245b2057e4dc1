import type { Service } from '../../service';
import { memberRecord, membershipsOf } from './records';
import { own } from './resolvers';
import { routes } from './routes';
import { schema } from './schema';

/** The viewers' groups, and who is in them. */
export const groups: Service = {
  routes: { groups: routes },
  graphql: { schema, own },
  statistics: (world, { userId }) => ({
    groups: membershipsOf(world, userId).filter(([, { role }]) => role !== 'PENDING').length,
  }),
  settle: (_, viewer) => {
    memberRecord(viewer).isKnown = true;
  },
};
