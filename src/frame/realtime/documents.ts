/**
 * Holds the queries and subscriptions for announcements and ranks. Each pair shares one field
 * list, so that an event can stand in for the query's answer.
 */
const announcement = 'userId type createdAt';
const rank = 'userId rank { rank score }';

export const GET_ANNOUNCEMENT = `query getAnnouncement($userId: ID!) {
  getAnnouncement(userId: $userId) { ${announcement} }
}`;

export const ON_ANNOUNCEMENT = `subscription onAnnouncement($userId: ID!) {
  onAnnouncement(userId: $userId) { ${announcement} }
}`;

export const GET_RANK = `query getRank($userId: ID!) {
  RANKgetRank(userId: $userId) { ${rank} }
}`;

export const ON_RANK_UPDATED = `subscription onRankUpdated($userId: ID!) {
  onRankUpdated(userId: $userId) { ${rank} }
}`;
