/*
 * Tells a viewer something: the announcement is stored as their last one first and published
 * second, so a query made on hearing the event already finds it.
 */
import type { Viewer } from '../../contest/viewers';
import type { JsonRecord } from '../../wire/json';
import { viewerRecords, type World } from '../../world';

const announcement = ({ userId }: Viewer, type: string): JsonRecord => ({
  userId,
  type,
  createdAt: new Date().toISOString(),
});

export const toldTo = viewerRecords('announcements', (): { last: JsonRecord | null } => ({
  last: null,
}));

export function announce(world: World, viewer: Viewer, type: string): void {
  const last = announcement(viewer, type);
  toldTo(viewer).last = last;
  world.subscriptions.publish('onAnnouncement', last);
}
