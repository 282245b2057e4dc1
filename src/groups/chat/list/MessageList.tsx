/*
 * Shows a group's chat as a scrolling list that starts at the newest message. Messages go from the
 * store through `createRows` to `List`, which draws each row with `ChatItem`. When the viewer
 * comes near the start, `readOlderPage` puts older messages into the store, and they come back
 * here as new rows. A long press on a bubble reaches `Reactions` through `ChatContext`, and while
 * the viewer chooses, the list shows a held copy of the rows.
 */
import { memo, useCallback, useEffect, useMemo, useRef, useState, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { keyboard } from '@/device/keyboard/keyboard';
import { List, type ListHandle } from '@/ui/list/List';
import { chatOf, olderLetGo } from '../../state/chat/chatSlice';
import { readOlderPage } from '../chatActions';
import { ChatItem } from '../messages/ChatItem';
import { ChatContext, type ChatSurroundings } from '../messages/surroundings';
import { Reactions, type ReactionsHandle } from '../reactions/Reactions';
import { createRows, type Row } from './rows';

const keyOf = (row: Row) => row.key;
const kindOf = (row: Row) => row.kind;
const draw = (row: Row) => <ChatItem row={row} />;
const PADDING = { top: 10, bottom: 4 };

interface Props {
  groupId: string;
  ref: RefObject<View | null>;
}

export const MessageList = memo(function MessageList({ groupId, ref }: Props) {
  const viewerId = useAppSelector(({ user }) => user.currentUserId);
  const messages = useAppSelector((state) => chatOf(state, groupId).messages);
  const sent = useAppSelector((state) => chatOf(state, groupId).sent);
  // `createRows` is passed, not called, so React calls it once for each mounted list. The function
  // it returns remembers the last rows, and a new one at each render would forget them.
  const [rowsOf] = useState(createRows);
  const rows = useMemo(() => rowsOf(messages, viewerId), [rowsOf, messages, viewerId]);

  const dispatch = useDispatch();
  const fetchMore = useCallback(() => void dispatch(readOlderPage(groupId)), [dispatch, groupId]);
  function letOlderGo(visible: Row[]) {
    // Older messages are let go only while the newest row is in view. The comparison is with
    // `rows`, not `held`: if a message arrives during a choice of reaction, the last row on screen
    // isn't the newest, and nothing is dropped.
    if (visible.at(-1)?.key === rows.at(-1)?.key) dispatch(olderLetGo({ groupId }));
  }
  // The chat may show none of the loaded messages. Nobody can then scroll up to load older ones, so
  // load them here.
  const isEmpty = !rows.length;
  const hasOlder = useAppSelector((state) => chatOf(state, groupId).nextToken !== undefined);
  const reconnections = useReconnections('graphql');
  // The effect doesn't read `reconnections`. It is a dependency so that a read that has failed is
  // tried again after a reconnection.
  useEffect(() => {
    if (isEmpty && hasOlder) fetchMore();
  }, [isEmpty, hasOlder, fetchMore, reconnections]);

  const list = useRef<ListHandle>(null);
  const toNewest = useCallback(() => list.current?.scrollToEnd(), []);
  // Effects also run on mounting. Comparing with the value from then means that only a later
  // change of `sent` scrolls.
  const sentAtOpening = useRef(sent);
  useEffect(() => {
    if (sent !== sentAtOpening.current) toNewest();
  }, [sent, toNewest]);
  useEffect(() => keyboard.subscribe((height) => height && toNewest()), [toNewest]);

  const reactions = useRef<ReactionsHandle>(null);
  /**
   * The rows that stay while the viewer chooses a reaction. New messages would move the bubble away
   * from the reactions beside it.
   */
  const [held, hold] = useState<Row[]>();
  // A new object here would draw each reader of the context again, so it changes only with the
  // group. The ref is read at the time of the call, when `Reactions` is mounted.
  const surroundings = useMemo<ChatSurroundings>(
    () => ({
      groupId,
      longPress: (bubble) => reactions.current?.pick(bubble),
      showReactions: (id) => reactions.current?.show(id),
    }),
    [groupId],
  );

  return (
    <View ref={ref} style={styles.holder}>
      <ChatContext value={surroundings}>
        {!isEmpty && (
          <List
            ref={list}
            startsAtEnd
            name="message-list"
            rows={held ?? rows}
            keyOf={keyOf}
            kindOf={kindOf}
            draw={draw}
            usualHeight={56}
            padding={PADDING}
            onNearStart={fetchMore}
            onVisibleRows={letOlderGo}
          />
        )}
      </ChatContext>
      <Reactions
        ref={reactions}
        groupId={groupId}
        onPicking={(isPicking) => hold(isPicking ? rows : undefined)}
      />
    </View>
  );
});

const styles = StyleSheet.create({ holder: { flex: 1 } });
