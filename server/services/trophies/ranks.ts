import type { GraphqlShare } from '../../service';
import { isRecord } from '../../wire/json';

const schema = /* GraphQL */ `
  extend type Query {
    RANKgetRank(userId: ID!): RANKUserRank
  }

  extend type Subscription {
    onRankUpdated(userId: ID!): RANKUserRank
  }

  type RANKUserRank {
    userId: ID
    rank: RANKRank
  }
  type RANKRank {
    rank: Int
    score: Int
  }
`;

export const ranks: GraphqlShare = {
  schema,
  own: { RANKgetRank: (_, { userId, contest }) => contest && { userId, rank: contest.rank } },
  events: {
    onRankUpdated: {
      apply: (world, { userId, rank }) => {
        const contest = world.viewers.find(String(userId))?.contest;
        if (contest && isRecord(rank)) contest.rank = rank;
      },
    },
  },
};
