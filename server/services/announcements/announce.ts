import type { Viewer } from '../../contest/viewers';
import type { JsonRecord } from '../../wire/json';
import { viewerRecords, type World } from '../../world';

const announcement = ({ userId }: Viewer, type: string): JsonRecord => ({
  userId,
  type,
  createdAt: new Date().toISOString(),
});

/** The app subscribes only after it has got a record, so a newcomer needs one too. */
export const toldTo = viewerRecords('announcements', (viewer) => ({
  last: announcement(viewer, 'CARD_TRADE'),
}));

export function announce(world: World, viewer: Viewer, type: string): void {
  toldTo(viewer).last = announcement(viewer, type);
  world.subscriptions.publish('onAnnouncement', toldTo(viewer).last);
}
