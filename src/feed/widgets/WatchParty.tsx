/*
 * Draws the feed card for the live watch parties, with the first entry of `parties` giving the
 * icon. With a single party, a press goes straight to the chat of its group through `join`. With
 * more, it sets `isListing`, and a dialog offers one row per party whose group is found, each
 * leading to `join` as well. The card and the rows get their contents from `summary`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { GroupIcon } from '@/groups/parts/GroupIcon';
import { groupPath } from '@/groups/state/groupPath';
import type { WatchPartyEntry } from '@/groups/state/membership';
import { Pressable } from '@/ui/controls/Pressable';
import { AboveBar } from '@/ui/modal/AboveBar';
import { BoxDialog } from '@/ui/modal/BoxDialog';
import { B } from '@/ui/text/textStyles';
import { RULE } from '../parts/looks';
import { Divider, Widget, widgetStyles } from './Widget';

const join = ({ groupId }: WatchPartyEntry) =>
  getHistory().navigate?.(`${groupPath(groupId)}/isChat`);

/** The current parties of the viewer's groups. There is at least one. */
export function WatchParty({ parties, isHalf }: { parties: WatchPartyEntry[]; isHalf: boolean }) {
  const t = useTexts('header_live_watchparty');
  const groups = useAppSelector(({ group }) => group.groups);
  const [isListing, setListing] = useState(false);
  // Gives undefined when `groups` is missing or has no such group. `summary` then leaves out the
  // icon, and the dialog leaves out the whole row.
  const groupOf = (party: WatchPartyEntry) =>
    groups?.find(({ groupId }) => groupId === party.groupId);
  const isLive = t('is_live', 'watchparty är live');

  // The result is a fragment, so the pressable around it, a card or a row of the dialog, sets the
  // direction and the gap.
  function summary(party: WatchPartyEntry, text: string) {
    const group = groupOf(party);
    return (
      <>
        {group && <GroupIcon group={group} size="small" type="border" />}
        <Divider />
        <View style={widgetStyles.texts}>
          <B style={[widgetStyles.small, styles.capitals]}>{isLive}</B>
          <B style={isHalf ? widgetStyles.narrow : widgetStyles.large}>{text}</B>
        </View>
      </>
    );
  }

  // `parties[0]` is read without a check. With an empty array, `groupOf` would throw as soon as
  // there is a group to compare. Three parties give a count of 3 and a press that opens the list.
  return (
    <>
      <Widget
        isHalf={isHalf}
        onPress={() => (parties.length > 1 ? setListing(true) : join(parties[0]))}
      >
        {summary(
          parties[0],
          t('live_watchparty_count', '{{number}} st är live', { number: parties.length }),
        )}
      </Widget>
      {isListing && (
        <AboveBar>
          <BoxDialog title={isLive.toUpperCase()} onClose={() => setListing(false)}>
            <ScrollView>
              {parties.filter(groupOf).map((party) => (
                <Pressable
                  key={party.wpId}
                  role="link"
                  onPress={() => join(party)}
                  style={styles.row}
                >
                  {summary(party, `${party.date}\n${party.time}-${party.ending}`)}
                </Pressable>
              ))}
            </ScrollView>
          </BoxDialog>
        </AboveBar>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  capitals: { textTransform: 'uppercase' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(14),
    marginHorizontal: rel(20),
    paddingVertical: 14,
    borderTopWidth: 1,
    borderTopColor: RULE,
  },
});
