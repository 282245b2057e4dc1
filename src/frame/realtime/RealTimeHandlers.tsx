import { RealTimeProvider } from '@/backend/graphql/RealTimeProvider';
import { AnnouncementsHandler } from './AnnouncementsHandler';
import { RankHandler } from './RankHandler';
import { UnreadMessagesHandler } from './UnreadMessagesHandler';

/**
 * Hears at once of unread messages, cards from friends and a new rank. During lockdown, and while
 * nobody is signed in, nothing listens.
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
