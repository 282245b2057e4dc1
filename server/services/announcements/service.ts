import type { Service } from '../../service';
import type { JsonRecord } from '../../wire/json';
import { viewerRecords } from '../../world';

const schema = /* GraphQL */ `
  extend type Query {
    getAnnouncement(userId: ID!): Announcement
  }

  extend type Subscription {
    onAnnouncement(userId: ID!): Announcement
  }

  type Announcement {
    userId: ID
    type: String
    createdAt: String
  }
`;

const toldTo = viewerRecords((): { last: JsonRecord | null } => ({ last: null }));

/** What a viewer is told personally. Only the last thing is kept. */
export const announcements: Service = {
  graphql: {
    schema,
    own: { getAnnouncement: (_, viewer) => toldTo(viewer).last },
    events: {
      onAnnouncement: {
        apply: (world, event) => {
          const viewer = world.viewers.find(String(event.userId));
          if (viewer) toldTo(viewer).last = event;
        },
      },
    },
  },
  settle: (world, viewer) => {
    const createdAt = new Date(world.seededAt).toISOString();
    toldTo(viewer).last = { userId: viewer.userId, type: 'CARD_TRADE', createdAt };
  },
};
