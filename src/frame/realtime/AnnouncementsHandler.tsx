/*
 * Follows the viewer's latest announcement and looks for card trades when one of type `CARD_TRADE`
 * is new. News comes either as an event or as a query answer that differs from what was known.
 */
import { lookForTrades } from '@/cards/state/getCardTrades';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { GET_ANNOUNCEMENT, ON_ANNOUNCEMENT } from './documents';
import { useLiveData, type LiveSource } from './useLiveData';

const announcement = v.nullish(
  v.object({ userId: v.text, type: v.maybe(v.string()), createdAt: v.maybe(v.text) }),
);
const answer = v.object({ getAnnouncement: announcement });
const event = v.object({ onAnnouncement: announcement });

function hear(told: v.Infer<typeof announcement>) {
  if (told?.type === 'CARD_TRADE') globalStore.dispatch(lookForTrades(true));
}

const announcements: LiveSource<v.Infer<typeof answer>, v.Infer<typeof event>> = {
  query: GET_ANNOUNCEMENT,
  answer,
  subscription: ON_ANNOUNCEMENT,
  event,
  // Without `before` there is nothing to compare with, so a first answer triggers nothing. Later,
  // another `createdAt` means that an announcement came while nobody listened.
  onAnswer: ({ getAnnouncement: told }, before) => {
    if (before && told?.createdAt !== before.getAnnouncement?.createdAt) hear(told);
  },
  onEvent: ({ onAnnouncement: told }) => {
    // An empty event tells nothing, and `undefined` leaves the remembered answer as it was.
    if (!told) return undefined;
    hear(told);
    return { getAnnouncement: told };
  },
};

/** Listens to messages for this user, such as a card from a friend. */
export function AnnouncementsHandler() {
  useLiveData(announcements);
  return null;
}
