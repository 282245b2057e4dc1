import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useNavigate } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { getContentType, TrackView } from '@/backend/accounts/tracking';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { textsOf } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { useWayBack } from '@/device/screen/wayBack';
import { useArrival } from '@/device/touch/arrivals';
import { getUserAchievements } from '@/rewards/state/achievements';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { EntryTabs } from '../songs/EntryTabs';
import { OnStageView } from '../songs/OnStageView';
import { StartView } from '../list/StartView';
import { useLayers } from './useLayers';
import { useVotePages } from '../songs/useVotePages';
import { voteCompetition } from '../state/voteCompetition';
import { VoteRoundInfo } from './VoteRoundInfo';

/**
 * Viewers up to this group may be children. Most screens that load the viewer's trophies are closed
 * to children, so the vote screen loads them for these groups.
 */
const YOUNG = 2;

/** During lockdown there is no start page, so the vote screen stays. */
function useLeaveAfterShow(): void {
  const navigate = useNavigate();
  const isOver = useAppSelector(({ app }) => !app.state.current.live && !app.lockdown);
  useEffect(() => {
    if (isOver) void navigate('/', { replace: true });
    // eslint-disable-next-line react-hooks/exhaustive-deps -- not when `navigate` changes
  }, [isOver]);
}

/** Tells a screen reader what others see: the heart comes when the voting opens, and goes. */
function useSayVoting(): void {
  const openRound = useAppSelector(({ app }) => {
    const { voting, round = 1 } = app.state.current;
    return voting ? round : null;
  });
  const before = useRef(openRound);
  useEffect(() => {
    if (before.current === openRound) return;
    before.current = openRound;
    screenReader.say(
      openRound === null
        ? textsOf('vote.vote')('voting_closed', 'Slussarna är stängda')
        : textsOf('vote.spoken')('opened', 'Slussarna är öppna'),
    );
  }, [openRound]);
}

/** The vote screen: a list of songs, and a page for each song. */
export function VoteView({ start = false }: { start?: boolean }) {
  const competition = useAppSelector(voteCompetition);
  const { pages, onStage, open, back, settle } = useVotePages(start);
  const { isOpen, hasSlidIn, order } = pages;
  const layers = useLayers(isOpen, hasSlidIn);
  // The list and the songs' pages stay mounted, and `isOpen` says which of them shows. Right after
  // a change, `useArrival` ignores a tap that was still meant for what showed before.
  const list = useArrival<View>(undefined, isOpen);
  const songs = useArrival<View>(undefined, isOpen);
  const goOnStage = useCallback(() => open(onStage || undefined), [open, onStage]);
  useLeaveAfterShow();
  useSayVoting();
  useWayBack(isOpen && hasSlidIn, back);

  useEffect(() => {
    TrackView('voteview', getContentType('voteview'));
    const { dispatch, getState } = globalStore;
    const isYoung = (currentUser(getState())?.jury ?? 0) <= YOUNG;
    if (isYoung && voteCompetition(getState())?.entries.length)
      void dispatch(getUserAchievements());
  }, []);

  return (
    <View style={styles.screen}>
      <Animated.View ref={list} style={[StyleSheet.absoluteFill, layers.first]}>
        <FirstHeading of={!isOpen && 'list'} style={styles.list}>
          <StartView slideTo={open} onPressGotoArtist={goOnStage} />
        </FirstHeading>
      </Animated.View>
      {competition && order.length > 0 && (
        <Animated.View ref={songs} style={[StyleSheet.absoluteFill, layers.second]}>
          <EntryTabs
            competition={competition}
            pages={pages}
            onSettle={settle}
            onMove={open}
            onBack={back}
          />
          <OnStageView onStage={onStage} pages={pages} onPress={goOnStage} />
        </Animated.View>
      )}
      <VoteRoundInfo />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: PAGE_COLOR },
  list: { flex: 1 },
});
