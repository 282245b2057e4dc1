import { useEffectEvent, useLayoutEffect, useState } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useOutgoingText } from '@/ui/fields/useOutgoingText';
import { chatOf } from '../state/chat/chatSlice';
import {
  forgetReturned,
  messageOnItsWay,
  returnedMessage,
  sendMessage,
} from '../state/chat/ownMessages';
import { setPresence } from '../state/groupEvents';

/**
 * The text of a group's field. A message stays in it until the service has taken it, also while the
 * viewer is elsewhere.
 */
export function useMessageField(groupId: string) {
  const dispatch = useDispatch();
  const onItsWay = useAppSelector((state) => messageOnItsWay(state, groupId));
  // What the field still had when it was last open: a message on its way, or one that was refused.
  const [begin] = useState(() => {
    const state = globalStore.getState();
    return (messageOnItsWay(state, groupId) ?? returnedMessage(state, groupId))?.text ?? '';
  });
  const { text, type, depart } = useOutgoingText(begin);
  const [isChanged, setChanged] = useState(true);

  const follow = useEffectEvent((message: NonNullable<typeof onItsWay>) => {
    const settle = depart(message.text);
    return () => {
      const isTaken = chatOf(globalStore.getState(), groupId).sent === message.id;
      settle(isTaken);
      if (isTaken) dispatch(setPresence(groupId));
    };
  });
  // A layout effect, because the next frame would show the sent text as if it had failed.
  useLayoutEffect(() => (onItsWay ? follow(onItsWay) : undefined), [onItsWay]);

  return {
    text,
    type(typed: string) {
      type(typed);
      setChanged(true);
      if (!typed) dispatch(forgetReturned(groupId));
    },
    send() {
      setChanged(false);
      dispatch(sendMessage(groupId, text));
    },
    isSending: !!onItsWay,
    /**
     * Whether the text has changed since it was sent. After a failure it must, before it can be
     * sent again.
     */
    isChanged,
  };
}
