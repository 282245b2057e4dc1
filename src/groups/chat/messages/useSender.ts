/*
 * Turns a member's id into what the chat shows of that sender, by looking the person up in the
 * store and checking that they still belong to the group, which comes from `ChatContext`.
 */
import { use } from 'react';
import { shallowEqual } from 'react-redux';

import { pictureOf } from '@/backend/user/people';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { Texts } from '@/core/texts/texts';
import { personOf } from '@/friends/state/selectors';
import { isInGroup } from '../../state/chat/news';
import { ChatContext } from './surroundings';

export interface Sender {
  self?: boolean;
  /** Whether this member has left the group, or has no account any more. */
  isFormer?: boolean;
  username?: string | null;
  jury?: number | null;
  picture?: string | null;
}

export function findSender(state: RootState, groupId: string, memberId: string): Sender {
  const self = memberId === state.user.currentUserId;
  const person = personOf(state, memberId);
  // The viewer passes even if `isInGroup` says no, but a deleted account is former in any case. A
  // group member whose person isn't found gets a sender without a name, not a former one.
  if (person?.deleted || !(self || isInGroup(state, groupId, memberId))) return { isFormer: true };
  return {
    self,
    username: person?.username,
    jury: person?.jury,
    picture: person && pictureOf(person),
  };
}

/** `t` gives the texts of "chat.chat_feed". */
export const senderName = ({ isFormer, username }: Sender, t: Texts): string =>
  isFormer ? t('former', 'Tidigare Medlem') : (username ?? '');

export function useSender(memberId: string): Sender {
  const { groupId } = use(ChatContext);
  // `findSender` builds a new object on each run. Without `shallowEqual`, the row would render
  // again after every change in the store.
  return useAppSelector((state) => findSender(state, groupId, memberId), shallowEqual);
}
