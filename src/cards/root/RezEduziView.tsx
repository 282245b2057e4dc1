/*
 * Shows the screens below the cards' route and keeps their data fresh. On mounting, and again
 * after reconnections, it reads the catalogue and the numbers of copies into the store. A busy
 * sign stands in for the routes until the store holds all they need; then the path picks the
 * screen, and waiting new cards open above it. A running transfer leaves the routes mounted, but
 * puts a notice over them.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Route, Routes, useMatch } from 'react-router';

import { getContentType, TrackView } from '@/backend/accounts/tracking';
import { useReconnections } from '@/core/life/reconnections';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { outOfReach } from '@/device/screen/outOfReach';
import { Busy } from '@/ui/status/Busy';
import { Theme } from '@/ui/theme/Theme';
import { AlbumView } from '../album/AlbumView';
import { AlbumSelectView } from '../albums/AlbumSelectView';
import { openNewCards } from '../newCard/GetCardOverlayView';
import { getVersions } from '../state/getCatalogue';
import { getUserCardsCount } from '../state/getCollection';
import { rewardShared } from '../state/rewardWithTrophies';
import { getAlbumAndUserCards, getNewCards, giftsSent } from '../state/selectors';
import { LinkedCard } from './LinkedCard';
import { TransferNotice } from './TransferNotice';

/**
 * One missing part is enough to hold back all routes, and with them the opener for new cards.
 */
const isLoadingIn = (state: RootState) =>
  !getAlbumAndUserCards(state).albumCards ||
  !state.rezeduzi3.userCardsLoaded ||
  !state.rezeduzi3.cardInfoLoaded;

/** Returns whether the call for the numbers of copies has ended, even if it failed. */
function useOpening(): boolean {
  const dispatch = useDispatch();
  const catalogueReloads = useReconnections('rezeduziFiles');
  const countReloads = useReconnections('rezeduzi');
  const [isCounted, setCounted] = useState(false);
  // If this fails, the screens show the stored catalogue.
  useEffect(() => void dispatch(getVersions()).catch(() => {}), [dispatch, catalogueReloads]);
  // Success and failure both end in `end`, because LinkedCard waits for this flag before it
  // redirects a viewer who doesn't hold the card. The flag never goes back to false, so a
  // reconnection reads the numbers again without bringing back that wait.
  useEffect(() => {
    const end = () => setCounted(true);
    dispatch(getUserCardsCount()).then(end, end);
  }, [dispatch, countReloads]);
  useEffect(() => TrackView('rezeduzi', getContentType('rezeduzi')), []);
  return isCounted;
}

/**
 * Renders nothing. As it sits beside the routes, it looks for new cards only while they are
 * mounted.
 */
function NewCardsOpener() {
  const dispatch = useDispatch();
  // While a card is being given away, the queue waits. Leaving that path makes `isDue` true, and
  // the cards open then.
  const isGiving = !!useMatch('/rezeduzi/:album/cardshare/:id/:sn');
  const isDue = useAppSelector(
    (state) =>
      getNewCards(state).cardQueue > 0 &&
      !state.life.overlay &&
      !state.life.chatoverlay &&
      !isGiving,
  );
  // Runs when `isDue` turns true, not for each card that joins the queue. If an overlay closes
  // while cards still wait, `isDue` turns true again and they are presented.
  useEffect(() => {
    if (isDue) dispatch(openNewCards());
  }, [isDue, dispatch]);
  return null;
}

/** All screens of the cards. Updates what they show, and presents new cards above them. */
export function RezEduziView() {
  const dispatch = useDispatch();
  const isCounted = useOpening();
  const isLoading = useAppSelector(isLoadingIn);
  const isTransferring = useAppSelector(({ rezeduzi3 }) => !!rezeduzi3.transferring);
  const gifts = useAppSelector(giftsSent);
  useEffect(() => dispatch(rewardShared(gifts)), [gifts, dispatch]);

  return (
    <View style={styles.screen}>
      <Theme.BackgroundImage />
      {isLoading ? (
        <Busy size={160} asLayer />
      ) : (
        <View style={styles.screen} {...(isTransferring && outOfReach)}>
          <Routes>
            <Route index element={<AlbumSelectView />} />
            <Route
              path=":album/cardshare/:id/:sn"
              element={<LinkedCard isCounted={isCounted} toGive />}
            />
            <Route path=":album/card/:id/:sn" element={<LinkedCard isCounted={isCounted} />} />
            <Route path=":album/:mode/*" element={<AlbumView />} />
            <Route path="*" element={null} />
          </Routes>
          <NewCardsOpener />
        </View>
      )}
      {isTransferring && <TransferNotice />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, overflow: 'hidden' } });
