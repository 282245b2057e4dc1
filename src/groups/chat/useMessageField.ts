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
 * A sent message stays in the field until the service has accepted it, even if the viewer goes to
 * another screen and comes back.
 */
export function useMessageField(groupId: string) {
  const dispatch = useDispatch();
  const onItsWay = useAppSelector((state) => messageOnItsWay(state, groupId));
  // If a message is still on its way, or couldn't be sent, the field opens with its text.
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
  // With a usual effect, an accepted text would turn from grey to black for one frame, as if
  // sending had failed.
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
     * False from a press on the send button until the viewer types again. The button is disabled
     * meanwhile, even if the message couldn't be sent.
     */
    isChanged,
  };
}
