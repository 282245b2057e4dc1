import type { Figure } from '../figure';
import { seconds } from '../watchedPage';

export const figures: Figure[] = [
  {
    name: 'Commits for one unread message',
    most: 1,
    async measure(watched) {
      await watched.signedIn('/feed/init');
      const payload = { userId: 'lo', groupId: '7', count: 3 };
      return watched.commits(() =>
        watched.control.post('event', { field: 'onUserUnreadMessages', payload }).then(seconds(1)),
      );
    },
  },
];
