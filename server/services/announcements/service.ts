/*
 * Offers viewers their last announcement as a query and new ones as a subscription, both based on
 * the record `toldTo`.
 */
import type { Service } from '../../service';
import { toldTo } from './announce';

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

/** Messages for one viewer. Only the last one is kept. */
export const announcements: Service = {
  graphql: {
    schema,
    own: { getAnnouncement: (_, viewer) => toldTo(viewer).last },
    events: {
      onAnnouncement: {
        // Replaces the viewer's last announcement with the event as it stands. An unknown `userId`
        // changes nothing.
        apply: (world, event) => {
          const viewer = world.viewers.find(String(event.userId));
          if (viewer) toldTo(viewer).last = event;
        },
      },
    },
  },
};
