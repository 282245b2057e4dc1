/*
 * Asks the viewer about the trades of one offer, in a grid with a heading and buttons. The
 * sender's place among the viewer's friends and `wasDenied` decide the wording and the choices. A
 * press makes the thunk for that choice and hands it to `answer`, which sends it and follows the
 * result. After a failed answer, the same grid stands in a layer that can be left.
 */
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { isPhone, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { FriendItem } from '@/friends/parts/FriendItem';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { Theme } from '@/ui/theme/Theme';
import { removeTrade } from '../state/cardActions';
import { acceptTrade, denyTrade } from '../state/moveCopies';
import { GetCardGridView } from './GetCardGridView';
import { Heading, StepButtons, type Choice } from './stepParts';
import type { Offer } from './useOffer';
import { pagesOf } from './whatToShow';

const BUTTON = width > 375 ? 'long' : 'slim';

/**
 * The cards from one sender. The first card decides whether all of them count as a gift, or as
 * returned by a friend.
 */
export function TradeStep({ trades, hasFailed, answer }: Offer) {
  const t = useTexts('cards.new_card_modal');
  const dispatch = useDispatch();
  // The first tile decides, not the first trade: with the ids 10 and 9 it is 9. `trades` must not
  // be empty, or this throws. `whatToShow` makes no empty groups.
  const [[{ senderUserId = '', wasDenied }]] = pagesOf(trades);
  const entry = useAppSelector((state) => currentUser(state)?.friends?.[senderUserId]);
  // An entry in another state doesn't count as a friend, so the sender isn't shown and nothing can
  // be sent back.
  const friend = entry?.state === 'FRIENDS' ? entry : undefined;
  const isReturned = !!senderUserId && !!wasDenied;

  // Taken from the trades and not from the tiles, because one tile may stand for several trades of
  // the same card. Entries without a `tradeId` are left out.
  const shown = { cards: trades.flatMap(({ tradeId }) => tradeId ?? []), sender: friend?.userId };
  const accept = () => answer(acceptTrade(shown));
  const thanks: Choice = { text: t('btn_oh_thx', 'Åh, tack!'), type: BUTTON, onPress: accept };
  const sendBack: Choice = {
    text: t('btn_send_back', 'Skicka tillbaka'),
    type: BUTTON,
    jury: 0,
    onPress: () => answer(denyTrade(shown)),
  };
  // Returned cards can only be accepted. Other cards can be sent back only if `shown` names a
  // sender.
  const choices = isReturned
    ? [{ text: t('btn_well_ok', 'Okej då...'), onPress: accept }]
    : [thanks, ...(friend ? [sendBack] : [])];

  // `isReturned` is checked first, since the sender of returned cards may well be a friend, and
  // would otherwise get the heading for new cards.
  const heading = isReturned ? (
    <Heading
      text={t('header_darnet', 'Tusan också.')}
      detail={t(
        'darnet_desc',
        'Din kompis skickade visst tillbaka korten.\nBättre lycka nästa gång!',
      )}
    />
  ) : friend ? (
    <Heading text={t('new_cards_from_friend', 'Nya kort från')}>
      <View style={styles.sender}>
        <FriendItem newCard friend={friend} />
      </View>
    </Heading>
  ) : (
    <Heading text={t('new_cards_from', 'Nya kort från en vän')} />
  );

  const grid = (
    <GetCardGridView cards={trades} heading={heading}>
      <StepButtons choices={choices} />
    </GetCardGridView>
  );
  // Without a failure there is no way round the buttons: the viewer has to answer.
  if (!hasFailed) return grid;

  // `removeTrade` removes the trades only from the device. If the service still has them, the next
  // `getCardTrades` brings them back.
  const leave = () => void dispatch(removeTrade(shown));
  return (
    <ModalLayer
      name={t('still_waiting', 'Korten väntar på dig')}
      onClose={leave}
      style={styles.fill}
    >
      {grid}
      <Theme.CloseButton onClickClose={leave} />
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  sender: { alignSelf: 'center', width: width * (isPhone ? 0.8 : 0.45) },
});
