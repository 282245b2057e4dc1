import { useEffect, useRef, type RefObject } from 'react';
import type { View } from 'react-native';

import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { useCovering } from '@/device/screen/useModality';
import { parseMessage } from '@/feed/state/messageParsers';
import type { ChatMessage } from '../state/chat/chatSlice';
import { kindOf } from '../state/chat/kinds';
import { findSender, senderName } from './messages/useSender';

/** How long a screen reader has for what it was given, before it gets the next messages. */
const REST = 5000;
/** If more messages have come meanwhile, only their number is said. */
const MOST = 3;

/**
 * Returns a function that lets a screen reader say a new message, with its sender's name. It says
 * nothing while something covers `chat`.
 */
export function useSpokenMessages(groupId: string, chat: RefObject<View | null>) {
  const t = useTexts('chat.chat_feed');
  const isCovered = useCovering(chat);
  const waiting = useRef<string[]>([]);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);

  function speak() {
    const texts = isCovered() ? [] : waiting.current;
    const number = texts.length;
    waiting.current = [];
    rest.current = number ? setTimeout(speak, REST) : undefined;
    if (number > MOST)
      screenReader.say(t('new_messages', '{{number}} nya meddelanden', { number }), {
        waits: true,
      });
    else if (number) screenReader.say(texts.join('\n'), { waits: true });
  }

  return (message: ChatMessage) => {
    const sender = findSender(globalStore.getState(), groupId, message.memberId);
    if (sender.self || kindOf(message) !== 'text') return;
    const { text } = parseMessage(message.content ?? '');
    waiting.current.push([senderName(sender, t), text].filter(Boolean).join(': '));
    if (!rest.current) speak();
  };
}
