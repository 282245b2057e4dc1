import type { Service } from '../../service';
import { readerOf } from './records';
import { open, own } from './resolvers';
import { schema } from './schema';

/** What the programmes, the artists and a viewer's friends have posted. */
export const feed: Service = {
  graphql: { schema, own, open },
  settle: (_, viewer) => {
    readerOf(viewer).hasFeed = true;
  },
};
