import { isRecord, type JsonRecord } from '../wire/json';
import type { World } from '../world';

/** An event tells of a change, so the next query must find that change made. */
export function applyEvent(world: World, field: string, payload: JsonRecord) {
  const viewer = world.viewers.find(String(payload.userId));
  if (!viewer) return;
  if (field === 'onRankUpdated' && viewer.contest && isRecord(payload.rank)) {
    viewer.contest.rank = payload.rank;
  }
  if (field === 'onAnnouncement') viewer.announcement = payload;
  if (field === 'onUserUnreadMessages') {
    const group = world.groups.find((one) => one.id === payload.groupId);
    const membership = group?.members.find((one) => one.userId === viewer.userId);
    if (membership) membership.unread = Number(payload.count) || 0;
  }
}
