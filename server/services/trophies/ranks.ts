import type { Viewer } from '../../contest/viewers';
import type { GraphqlShare } from '../../service';
import { isRecord } from '../../wire/json';
import type { World } from '../../world';
import { rankAt } from './rankTable';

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

const scoreOf = (contest: Viewer['contest']): number =>
  isRecord(contest?.rank) ? Number(contest.rank.score) || 0 : 0;

export const ranks: GraphqlShare = {
  schema,
  own: {
    // The app must cope with viewers who have no rank yet. So a viewer without points gets null.
    RANKgetRank: (_, { userId, contest }) =>
      scoreOf(contest) ? { userId, rank: contest?.rank } : null,
  },
  events: {
    onRankUpdated: {
      apply: (world, { userId, rank }) => {
        const contest = world.viewers.find(String(userId))?.contest;
        if (contest && isRecord(rank)) contest.rank = rank;
      },
    },
  },
};

const POINTS = 20;

/**
 * Gives a viewer points. Call it only when they do something for the first time. Once a director
 * has taken over the show (`isHeld`), only the director changes ranks.
 */
export function givePoints(world: World, { userId, contest }: Viewer) {
  if (!contest || world.show.isHeld) return;
  const score = scoreOf(contest) + POINTS;
  contest.rank = { rank: rankAt(score), score };
  world.subscriptions.publish('onRankUpdated', { userId, rank: contest.rank });
}
