import { answerKey } from '@/backend/graphql/createClient';
import { getCardTrades } from '@/cards/state/getCardTrades';
import { globalStore } from '@/core/store/globalStore';
import { GET_ANNOUNCEMENT, ON_ANNOUNCEMENT } from './documents';
import { useLiveData, type LiveSource } from './useLiveData';

interface Announcement {
  userId: string;
  type: string;
  createdAt: string;
}

const announcements: LiveSource<
  { getAnnouncement?: Announcement | null },
  { onAnnouncement?: Announcement | null }
> = {
  query: GET_ANNOUNCEMENT,
  subscription: ON_ANNOUNCEMENT,
  onAnswer: ({ getAnnouncement }) => !!getAnnouncement,
  onEvent: ({ onAnnouncement: told }, client) => {
    if (!told) return;
    if (told.type === 'CARD_TRADE') void globalStore.dispatch(getCardTrades(true));
    const key = answerKey(GET_ANNOUNCEMENT, { userId: told.userId });
    client.answers.setQueryData(key, { getAnnouncement: told });
  },
};

/** Hears what concerns the user alone, such as a card from a friend. */
export function AnnouncementsHandler() {
  useLiveData(announcements);
  return null;
}
