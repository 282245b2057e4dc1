import { RealTimeProvider } from '@/backend/graphql/RealTimeProvider';
import { AnnouncementsHandler } from './AnnouncementsHandler';
import { RankHandler } from './RankHandler';
import { UnreadMessagesHandler } from './UnreadMessagesHandler';

/** What the service tells by itself. A new token mounts them anew, lockdown takes them away. */
export function RealTimeHandlers() {
  return (
    <RealTimeProvider>
      <UnreadMessagesHandler />
      <AnnouncementsHandler />
      <RankHandler />
    </RealTimeProvider>
  );
}
