import type { Service } from '../../service';
import { membershipsOf } from '../groups/records';

const schema = /* GraphQL */ `
  extend type Query {
    CHATgetUserUnreadMessages: CHATUnreadMessages
  }

  extend type Subscription {
    onUserUnreadMessages(userId: ID!): CHATUnreadCount
  }

  type CHATUnreadMessages {
    userId: ID
    items: [CHATUnreadCount]
  }
  type CHATUnreadCount {
    userId: ID
    groupId: ID
    count: Int
  }
`;

/** How many messages of each group a member hasn't read. */
export const chat: Service = {
  graphql: {
    schema,
    own: {
      CHATgetUserUnreadMessages: (world, { userId }) => ({
        userId,
        items: membershipsOf(world, userId).map(([group, { unread }]) => ({
          groupId: group.id,
          count: unread,
        })),
      }),
    },
    events: {
      onUserUnreadMessages: {
        apply: (world, { userId, groupId, count }) => {
          for (const [group, membership] of membershipsOf(world, String(userId))) {
            if (group.id === groupId) membership.unread = Number(count) || 0;
          }
        },
      },
    },
  },
};
