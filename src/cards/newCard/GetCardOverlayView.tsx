/*
 * Takes the queue of new cards from the store and draws one step of it: a trade offer, then a
 * bonus card, then unseen cards singly, then the doubles. `whatToShow` sorts the queue anew when
 * it or `history` changes, so a step moves on by taking its cards out of the store. `useOffer`
 * holds the trade that is being asked about, and its pause after an answer. Effects report
 * rewards, and close the overlay once nothing is left.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { closeOverlay, openOverlay } from '@/core/life/lifeActions';
import { useUnsaved } from '@/core/life/unsaved';
import { useDelaysAwards } from '@/core/notices/delayedAwards';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { textsOf } from '@/core/texts/texts';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { Image } from '@/ui/pictures/Image';
import { Wash } from '../parts/Wash';
import { clearAllNewCard, clearNewCard } from '../state/cardActions';
import { rewardEvent } from '../state/rewardWithTrophies';
import { getNewCards } from '../state/selectors';
import { DoublesStep } from './GetCardGridView';
import { GetCardSliderStack } from './GetCardSliderStack';
import { GetCardView } from './GetCardView';
import { TradeStep } from './TradeStep';
import { useOffer } from './useOffer';
import { whatToShow } from './whatToShow';

const MANY_TRADES = 9;

/** `OverlayLayer`, which shows this view, reads these props. The view itself doesn't. */
interface Props {
  overlayName: string;
  overlayCloseButton: false;
  overlayStyle: ViewStyle;
}

/** Shows new cards step by step, and closes after the last step. */
function GetCardOverlayView(_: Props) {
  const dispatch = useDispatch();
  const { newCards } = useAppSelector(getNewCards);
  // Ids, without serial numbers, of the cards shown singly since this view opened.
  const [history, setHistory] = useState<string[]>([]);
  const { groups, bonus, oneByOne, doubles } = useMemo(
    () => whatToShow(newCards, history),
    [newCards, history],
  );
  const { offer, isPausing } = useOffer(groups);
  useDelaysAwards(true);
  // After a restart, this view wouldn't open again.
  useUnsaved(true);
  // Both checks are needed. During the pause after an answer there is no offer, though more groups
  // may wait. While an answer is on its way the offer stands, though its trades may have left the
  // queue.
  const areFetchedDue = !offer && !groups.length;
  // The pause holds back the cards shown one by one, but not a bonus card.
  const single = bonus ?? (isPausing ? undefined : oneByOne.at(0));
  // `hasBonus` is a boolean because `whatToShow` makes new card objects each time, and these would
  // run the effect below again.
  const [isOver, hasBonus] = [!newCards.length && !offer, !!bonus];
  // Counts entries with a sender, not copies: one trade with an `amount` of 3 counts once.
  const areMany = newCards.filter(({ senderUserId }) => senderUserId).length >= MANY_TRADES;

  useEffect(() => {
    if (isOver) dispatch(closeOverlay());
  }, [isOver, dispatch]);
  useEffect(() => {
    if (hasBonus) dispatch(rewardEvent('streak_card'));
  }, [hasBonus, dispatch]);
  useEffect(() => {
    if (areMany) dispatch(rewardEvent('got_9_cards_in_one_go'));
  }, [areMany, dispatch]);

  // The id goes into `history` first, so that a further copy still in the queue counts as a double
  // and isn't shown singly again.
  const clear = (cardId: string) => {
    setHistory((shown) => [...shown, cardId]);
    dispatch(clearNewCard(cardId));
  };

  // The keys mount a step anew when its cards change. Otherwise the next card would start with
  // `isLeaving` still set and its button gone. The stack has no key, so its waiting cards keep
  // their tilt as they move up.
  return (
    <View style={styles.screen}>
      <Image
        source={require('@/assets/img/rezeduzi/newcard.jpg')}
        style={StyleSheet.absoluteFill}
      />
      <Wash
        from={0.8}
        between={[
          [0.42, 0.5],
          [0.6, 0],
        ]}
      />
      {offer && <TradeStep key={offer.trades.map(({ tradeId }) => tradeId).join()} {...offer} />}
      {areFetchedDue && single && !bonus && oneByOne.length > 1 && (
        <GetCardSliderStack cards={oneByOne} />
      )}
      {areFetchedDue && single && (
        <GetCardView
          key={`${single.cardId}:${single.sn}`}
          card={single}
          isBonus={hasBonus}
          clear={clear}
        />
      )}
      {areFetchedDue && !single && !isPausing && !isOver && (
        <DoublesStep
          key={doubles.map(({ cardId }) => cardId).join()}
          cards={doubles}
          onDone={() => dispatch(clearAllNewCard())}
        />
      )}
    </View>
  );
}

export const openNewCards = () =>
  openOverlay(
    <GetCardOverlayView
      overlayName={textsOf('cards.new_card_modal')('name', 'Dina nya kort')}
      overlayCloseButton={false}
      overlayStyle={styles.backdrop}
    />,
  );

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(255,255,255,0.8)' },
  screen: { flex: 1, ...toTheEdge, overflow: 'hidden' },
});
