import { RealTimeProvider } from '@/backend/graphql/RealTimeProvider';
import { AnnouncementsHandler } from './AnnouncementsHandler';
import { RankHandler } from './RankHandler';
import { UnreadMessagesHandler } from './UnreadMessagesHandler';

/**
 * Handles everything that the service sends by itself. With a new token all handlers are mounted
 * again; during lockdown they are removed.
 */
export function RealTimeHandlers() {
  return (
    <RealTimeProvider>
      <UnreadMessagesHandler />
      <AnnouncementsHandler />
      <RankHandler />
    </RealTimeProvider>
  );
}
