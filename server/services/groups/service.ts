import type { Service } from '../../service';
import { memberRecord } from './records';
import { own } from './resolvers';
import { schema } from './schema';

/** The viewers' groups, and who is in them. */
export const groups: Service = {
  graphql: { schema, own },
  settle: (_, viewer) => {
    memberRecord(viewer).isKnown = true;
  },
};
