import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { Navigate, useNavigate, useParams } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { height, isPhone, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { integer } from '@/core/values/numbers';
import { getFriends } from '@/friends/state/getFriends';
import { Theme } from '@/ui/theme/Theme';
import { Busy } from '../parts/Busy';
import { pro } from '../parts/cardSizes';
import { FlipCard } from '../parts/FlipCard';
import { spring } from '../parts/motion';
import { Wash } from '../parts/Wash';
import { isOwned, makeGetUserCard } from '../state/selectors';

const CARD = (isPhone ? width - (height <= 680 ? 100 : 60) : width * 0.6 - 60) * pro;

function useUserCard(id: string) {
  const getUserCard = useMemo(() => makeGetUserCard(), []);
  return useAppSelector((state) => getUserCard(state, id));
}

interface Props {
  id: string;
  /** The copy's serial; 0 is the pile of those without one. */
  sn: number;
  close: () => void;
}

/** One of the viewer's cards, enlarged, to be turned over. It fills its parent. */
export function CardView({ id, sn, close }: Props) {
  const dispatch = useDispatch();
  const card = useUserCard(id);
  const shown = useSharedValue(0);
  const appearing = useAnimatedStyle(() => ({ opacity: Math.min(1, shown.get()) }));

  useEffect(() => {
    shown.set(withSpring(1, spring(3)));
    // From here a card is given away.
    void dispatch((_, getState) => {
      const user = currentUser(getState());
      return user && dispatch(getFriends(user));
    });
  }, [shown, dispatch]);

  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.holder, appearing]}>
        {card && <FlipCard card={card} width={CARD} sn={sn} isSingle />}
      </Animated.View>
      <Theme.CloseButton onClickClose={close} />
    </View>
  );
}

/** The enlarged card by its path. Whether the viewer lacks it is known when the counts have come. */
export function LinkedCard({ isCounted }: { isCounted: boolean }) {
  const { album, id = '', sn } = useParams();
  const navigate = useNavigate();
  const card = useUserCard(id);
  const grid = `/rezeduzi/${integer(album)}/grid`;
  if (!card || !isOwned(card))
    return isCounted ? <Navigate to={grid} replace /> : <Busy size={160} asLayer />;
  return (
    <>
      <Wash />
      <CardView key={`${id}:${sn}`} id={id} sn={integer(sn) || 0} close={() => navigate(grid)} />
    </>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  holder: { marginTop: height / 9 },
});
