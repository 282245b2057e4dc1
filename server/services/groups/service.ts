import type { Service } from '../../service';
import { memberRecord } from './records';
import { own } from './resolvers';
import { routes } from './routes';
import { schema } from './schema';

/** The viewers' groups, and who is in them. */
export const groups: Service = {
  routes: { groups: routes },
  graphql: { schema, own },
  settle: (_, viewer) => {
    memberRecord(viewer).isKnown = true;
  },
};
