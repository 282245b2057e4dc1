/*
 * Lays one card over the page, lets it fade in, and puts its buttons and a close button around it.
 * The card is read from the store by its id, so it follows changes made by the buttons below it.
 * The parent owns the open state: the escape hook, the accessibility gesture, the close button and
 * `CardActions` all get the same `close`.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

import { currentUser } from '@/backend/user/currentUser';
import { headRoom, height, isPhone, navigationMargin, rel, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useEscape, useWayToOpener } from '@/device/screen/useModality';
import { getFriends } from '@/friends/state/getFriends';
import { FirstHeading, Title } from '@/ui/text/FirstHeading';
import { Theme } from '@/ui/theme/Theme';
import { pro } from '../parts/cardSizes';
import { FlipCard } from '../parts/FlipCard';
import { titleOf } from '../parts/Layout';
import { spring } from '../parts/motion';
import { makeGetUserCard } from '../state/selectors';
import { CardActions } from './CardActions';

/**
 * On a phone 390 wide and 844 high this is 330 times `pro`. On one 375 wide and 667 high the
 * larger margin applies and gives 275 times `pro`, which leaves a short screen more room for the
 * buttons. Other devices use 60 percent of the width less 60, so 420 for a width of 800.
 */
const CARD = (isPhone ? width - (height <= 680 ? 100 : 60) : width * 0.6 - 60) * pro;

interface Props {
  id: string;
  /** 0 for the pile of copies without a serial number. */
  sn: number;
  close: () => void;
}

/** One of the viewer's cards, enlarged. A tap turns it over. */
export function CardView({ id, sn, close }: Props) {
  const dispatch = useDispatch();
  const getUserCard = useMemo(() => makeGetUserCard(), []);
  // Without a card for this id, the title, the card and its buttons are left out, but the close
  // button remains, so the viewer can still get back.
  const card = useAppSelector((state) => getUserCard(state, id));
  const shown = useSharedValue(0);
  // A spring can swing past its target, so the opacity is capped at 1.
  const appearing = useAnimatedStyle(() => ({ opacity: Math.min(1, shown.get()) }));
  useEscape(close);
  useWayToOpener();

  useEffect(() => {
    shown.set(withSpring(1, spring(3)));
    // The viewer may give the card to a friend.
    void dispatch((_, getState) => {
      // The user is read when the effect runs, not selected, so a change of the user doesn't
      // redraw the card. Without a user, no friends are requested.
      const user = currentUser(getState());
      return user && dispatch(getFriends(user));
    });
  }, [shown, dispatch]);

  return (
    <FirstHeading
      of={`${id} ${sn}`}
      onAccessibilityEscape={close}
      collapsable={false}
      style={styles.layer}
    >
      {card && <Title>{titleOf(card)}</Title>}
      <Animated.View style={[styles.holder, appearing]}>
        {card && <FlipCard card={card} width={CARD} sn={sn} isSingle />}
      </Animated.View>
      {card && <CardActions id={id} sn={sn} close={close} style={styles.actions} />}
      <Theme.CloseButton onClickClose={close} />
    </FirstHeading>
  );
}

/**
 * `CARD / pro` takes the factor out again: on the phone 390 wide, the row of buttons is 330 wide.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  holder: { marginTop: height / 9 + headRoom / 2 },
  // The buttons are `rel(120)` above the system's lower bar. The page ends `navigationMargin` above
  // that bar.
  actions: { position: 'absolute', bottom: rel(120) - navigationMargin, width: CARD / pro },
});
