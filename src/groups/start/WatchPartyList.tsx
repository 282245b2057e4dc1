/*
 * Shows a group's watch parties as a row of cards that snaps into place, with dots below and a
 * tile for adding a party. The parties come from the `group` prop, and an effect asks the store to
 * load them. Scrolling reports the page through `useSnapping`, and the dots follow it. The two
 * dialogs are opened by local state: `isCreating` for a new party, `candidate` for the one to
 * remove.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { useSnapping } from '@/device/touch/useSnapping';
import { baseColors } from '@/ui/colorStyles';
import { AboveBar } from '@/ui/modal/AboveBar';
import { PageDots } from '@/ui/pages/PageDots';
import { B } from '@/ui/text/textStyles';
import { useRunningParties } from '../parts/useRunningParties';
import type { Membership } from '../state/membership';
import { listWatchParties } from '../state/parties/partyActions';
import { AddTile, CARD_GAP, CARD_WIDTH, PartyCard } from './partyCards';
import { CreatePartyDialog, RemovePartyDialog } from './partyDialogs';

export function WatchPartyList({ group, openChat }: { group: Membership; openChat: () => void }) {
  const { groupId, watchParties: parties = [] } = group;
  const t = useTexts('group.start');
  const dispatch = useDispatch();
  const reconnections = useReconnections('groups');
  const userId = useAppSelector(({ user }) => user.currentUserId);
  // Only a party in this list gets an `onOpen`, so the cards of other parties can't open the chat.
  const running = useRunningParties();
  const [isCreating, setCreating] = useState(false);
  // The id of the party that the viewer is asked about. While it is undefined, there is no dialog
  // for removing.
  const [candidate, setCandidate] = useState<string>();
  const [page, setPage] = useState(0);
  // One step is a card and its gap. On a screen 390 wide that is 195 + 10 = 205, so the third card
  // belongs to offset 410. The step must match the widths and gap in the styles.
  const snapping = useSnapping(CARD_WIDTH + CARD_GAP, setPage);
  const scroller = useRef<ScrollView>(null);
  const first = parties[0]?.wpId;
  // Starts with the first id of the first render, so the effect below does nothing on mount.
  const before = useRef(first);

  // Loads the parties on mount, for another group and after a reconnection. `void` keeps the
  // promise from being returned, since React would take it for a cleanup function.
  useEffect(() => void dispatch(listWatchParties(groupId)), [dispatch, groupId, reconnections]);

  // Show a new party that comes before the others. A browser would keep the card in the middle that
  // was there before.
  useEffect(() => {
    // Only the first id counts, so a party added further back doesn't move the list. Removing the
    // first party changes the id as well and also leads back to the start.
    if (before.current === first) return;
    before.current = first;
    // If the last party has gone, the scroll view has too, and the ref is null.
    scroller.current?.scrollTo({ x: 0, animated: false });
    // Android doesn't report the end of this scroll.
    setPage(0);
  }, [first]);

  // The same element serves both layouts: wide and alone when there are no parties, otherwise
  // narrow and ahead of the cards inside the row.
  const addTile = (
    <AddTile
      color={group.group?.color}
      isWide={!parties.length}
      onPress={() => setCreating(true)}
    />
  );
  // The dots use `page` limited to the last card. If the viewer is at page 2 of three parties and
  // one is removed, `page` may still be 2, but the dot shown is 1.
  return (
    <View style={styles.block}>
      <B role="heading" style={styles.heading}>
        {t('watchparty_hl', 'Watchparty')}
      </B>
      {!parties.length && addTile}
      {parties.length > 0 && (
        <>
          <ScrollView
            ref={scroller}
            testID="parties"
            horizontal
            showsHorizontalScrollIndicator={false}
            disableIntervalMomentum
            contentContainerStyle={styles.row}
            {...snapping.list}
          >
            {addTile}
            {parties.map((party) => (
              <PartyCard
                key={party.wpId}
                {...{ party, group }}
                style={snapping.item}
                onOpen={running.some(({ wpId }) => wpId === party.wpId) ? openChat : undefined}
                onRemove={party.userId === userId ? () => setCandidate(party.wpId) : undefined}
              />
            ))}
          </ScrollView>
          <View testID="party-dots" style={styles.dots}>
            <PageDots
              count={parties.length}
              current={Math.min(page, parties.length - 1)}
              colour={baseColors.teal}
              otherColour={baseColors.gray}
            />
          </View>
        </>
      )}
      {isCreating && (
        <AboveBar>
          <CreatePartyDialog groupId={groupId} onClose={() => setCreating(false)} />
        </AboveBar>
      )}
      {candidate !== undefined && (
        <AboveBar>
          <RemovePartyDialog
            wpId={candidate}
            groupId={groupId}
            onClose={() => setCandidate(undefined)}
          />
        </AboveBar>
      )}
    </View>
  );
}

/**
 * In a list 390 wide with three cards, the content is 97.5 + 3 × 195 + 2 × 10 + 97.5 = 800. It can
 * scroll by 410, which is exactly two steps of 205, so the last card has a snapping position of
 * its own.
 */
const styles = StyleSheet.create({
  block: { gap: 12 },
  heading: { fontSize: rel(22), textAlign: 'center', color: baseColors.black },
  // The space after the last card lets the list scroll on until that card is in the middle.
  row: { gap: CARD_GAP, paddingRight: CARD_WIDTH / 2 },
  dots: { marginBottom: -rel(24) },
});
