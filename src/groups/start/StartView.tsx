/*
 * Lays out a group's start tab as one scrolling column of watch parties, prediction results and
 * voting statistics, and hands them the same matched group. `memo` compares the props by identity,
 * so a new `openChat` function from the parent draws the tab again.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { navigationHeight } from '@/core/deviceMetrics';
import type { MatchedGroup } from '../state/matchGroupMembers';
import { PredCompetition } from './PredCompetition';
import { VotingStats } from './VotingStats';
import { WatchPartyList } from './WatchPartyList';

interface Props {
  group: MatchedGroup;
  openChat: () => void;
}

/** A group's first tab. Each block fetches its own data when the tab opens. */
export const StartView = memo(function StartView({ group, openChat }: Props) {
  return (
    <ScrollView testID="group-start" contentContainerStyle={styles.page}>
      <WatchPartyList group={group} openChat={openChat} />
      <PredCompetition group={group} />
      <VotingStats group={group} />
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  page: { gap: 24, paddingTop: 16, paddingBottom: 30 + navigationHeight },
});
