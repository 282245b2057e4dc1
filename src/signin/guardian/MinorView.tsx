import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { sdkTracker } from '@/backend/accounts/tracking';
import { viewerIsMinor } from '@/backend/user/isMinor';
import type { GuardianStatus } from '@/backend/user/userRecord';
import { globalStore } from '@/core/store/globalStore';
import { closeOverlay, setVexonId } from '@/core/life/lifeActions';
import { LONGEST_LOADER } from '@/core/life/underLoader';
import { getHistory } from '@/core/navigation/globalHistory';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { Failure } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { useIsShown } from '@/ui/useIsShown';
import { LinkText } from '../parts/sheet/LinkText';
import { StandingSheet } from '../parts/sheet/StandingSheet';
import { startTracking } from '../state/session/startTracking';
import { AddressPage } from './AddressPage';
import { BirthYearPage } from './BirthYearPage';
import { readApproval } from './guardianActions';
import { ReasonPage } from './ReasonPage';
import { usePolling } from './usePolling';
import { WaitingPage } from './WaitingPage';

type State = GuardianStatus['state'];
type Page = 'birthYear' | 'reason' | 'address' | 'waiting' | 'nothing';

const pageFor = (state: State): Page => {
  if (state === 'pending') return 'waiting';
  return state === 'needed' ? 'reason' : 'nothing';
};

const isOpen = (state?: State) => state === 'approved' || state === 'not-needed';

const pathNow = () => getHistory().location?.pathname ?? '';

const isAtVote = () => pathNow().startsWith('/vote');

/** `OverlayLayer`, which shows this view, reads the props whose names begin with "overlay". */
interface Props {
  /** Opens the screen that the child wanted to see. */
  onApproved: () => void;
  /** Whether this view is shown in place of that screen. */
  replacesScreen: () => boolean;
  overlayIsModal: boolean;
  overlayCloseButton: boolean;
  overlayStyle: StyleProp<ViewStyle>;
}

/**
 * Gets a guardian's approval for a child. If the birth year isn't known, the view first asks for
 * it. Otherwise it stays invisible while it waits for the account service. It closes by itself when
 * the child may use everything.
 */
export function MinorView({ onApproved, replacesScreen }: Props) {
  const t = useTexts('guardian.page_1');
  const dispatch = useDispatch();
  const hasBirthYear = useAppSelector((state) => !!currentUser(state)?.birthYear);
  const stored = useAppSelector((state) => currentUser(state)?.guardianStatus?.state);
  const [page, setPage] = useState<Page>(() =>
    hasBirthYear ? pageFor(stored || 'needed') : 'birthYear',
  );
  const [isHidden, setHidden] = useState(hasBirthYear);
  // Another view may have replaced this one before an answer comes.
  const isShown = useIsShown();

  // Once the child has gone from here to the vote, this view may not cover the heart.
  const [openedAt] = useState(pathNow);
  const hasGoneVoting = () => pathNow() !== openedAt && isAtVote();

  const close = () => {
    if (isShown()) dispatch(closeOverlay());
  };

  const show = (state: State) => {
    if (globalStore.getState().life.vexonId) {
      sdkTracker().clearActiveUserToken();
      dispatch(setVexonId(false));
    }
    setPage(pageFor(state));
    setHidden(false);
  };

  const settle = (state: State) => {
    if (isOpen(state) || !isShown()) return;
    if (isHidden && hasGoneVoting()) close();
    else show(state);
  };
  /**
   * If the approval can't be read, the view closes. But if it is shown in place of a screen, it
   * says that the approval is missing. Otherwise the child wouldn't know why that screen doesn't
   * open.
   */
  const giveUp = () => {
    const mustLearnWhy = replacesScreen() && viewerIsMinor(globalStore.getState());
    if (mustLearnWhy && isShown() && !hasGoneVoting())
      show(stored === 'pending' ? stored : 'needed');
    else close();
  };
  // If the service is slow, give up after ten seconds. While this view is open, even invisibly, the
  // app's bar is gone, and without the bar the child can't get to the vote.
  const check = () => {
    const tooLate = wait(LONGEST_LOADER).then(() => Promise.reject(new Failure()));
    return Promise.race([dispatch(readApproval()), tooLate]).then(settle, giveUp);
  };

  // Read the approval only when the birth year is known. Until then, this view asks the viewer for
  // the year, unless the profile brings it first.
  const start = useEffectEvent(() => void check());
  useEffect(() => {
    if (hasBirthYear) start();
  }, [hasBirthYear]);

  const finish = useEffectEvent(() => {
    const state = globalStore.getState();
    const user = currentUser(state);
    if (user) void startTracking(user, dispatch, state.life.vexonId);
    if (!isShown()) return;
    close();
    // Nothing may lead the child away from the heart.
    if (!isAtVote()) onApproved();
  });
  // Several calls may bring the news that the guardian has approved. Only this effect reacts to it.
  const isApproved = hasBirthYear && isOpen(stored);
  useEffect(() => {
    if (isApproved) finish();
  }, [isApproved]);

  usePolling(page === 'waiting', () => {
    if (hasBirthYear) dispatch(readApproval()).catch(() => undefined);
  });

  const pages = {
    birthYear: <BirthYearPage />,
    reason: <ReasonPage onContinue={() => setPage('address')} />,
    address: <AddressPage onSent={() => setPage('waiting')} />,
    waiting: <WaitingPage onChange={() => setPage('address')} />,
    nothing: null,
  };
  const refusal = page === 'reason' && (
    <LinkText onPress={close}>{t('btn_only_vote', 'Nej jag vill bara rösta')}</LinkText>
  );
  return (
    <View style={[styles.layer, isHidden && styles.hidden]} aria-hidden={isHidden}>
      <StandingSheet isOpen={!isHidden} onClose={close} below={refusal}>
        {pages[page]}
      </StandingSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  hidden: { opacity: 0, pointerEvents: 'none' },
});
