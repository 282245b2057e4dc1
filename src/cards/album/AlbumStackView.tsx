import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Navigate } from 'react-router';

import { isPhone } from '@/core/deviceMetrics';
import { onReconnection } from '@/core/life/reconnections';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { sameJson } from '@/core/values/compare';
import { range } from '@/core/values/numbers';
import { useArrival } from '@/device/touch/arrivals';
import { adjustable } from '@/ui/fields/adjustable';
import { Busy } from '@/ui/status/Busy';
import { FirstHeading, Title } from '@/ui/text/FirstHeading';
import { boxOf, heightOf } from '../parts/cardSizes';
import { titleOf } from '../parts/Layout';
import { getSelectedUserCards } from '../state/getCollection';
import { checkAlbumLoaded, type AlbumCard } from '../state/selectors';
import { deckOf, indexOf, needsRows, placeAt, startOf, type Copy, type Place } from './deck';
import { CARD, StackItem } from './StackItem';

const DEPTH = 4;
/** The deck's height: a card's, and a little more for the edges of the cards under it. */
const DECK = heightOf(CARD) + CARD * 0.1;
const LOWER = isPhone ? 0 : 60;

interface Drawn {
  key: string;
  copy: Copy;
  depth?: number;
}

interface Props {
  album: number;
  albumCards: AlbumCard[];
  initialCard: string;
  initialSn?: string;
  showCard: (copy: Copy) => void;
}

/**
 * Fetches the album's serial numbers if they are needed, but tries again only after a reconnection.
 * Returns whether they are still on their way.
 */
function useRows(album: number, areNeeded: boolean): boolean {
  const dispatch = useDispatch();
  const [call, setCall] = useState<'unmade' | 'awaited' | 'over'>('unmade');
  if (call === 'unmade' && areNeeded) setCall('awaited');
  useEffect(() => {
    if (call !== 'awaited') return;
    const end = () => setCall('over');
    dispatch(getSelectedUserCards({ album })).then(end, end);
  }, [call, album, dispatch]);
  useEffect(
    () => onReconnection(() => setCall((was) => (was === 'over' ? 'unmade' : was)), 'rezeduzi'),
    [],
  );
  return call === 'unmade' ? areNeeded : call === 'awaited';
}

/**
 * Lets a screen reader or the arrow keys leaf through the cards. This view stays while the cards
 * change, so that it keeps the focus.
 */
function Leafing({ deck, top, step }: { deck: Copy[]; top: number; step: (by: 1 | -1) => void }) {
  const t = useTexts('cards.grid');
  const { card, sn } = deck[top];
  const across = { min: 1, max: deck.length, now: top + 1 };
  const place = t('deck_place', '{{now}} av {{max}}', across);
  const value = [card.title, sn && `#${sn}`, place].filter(Boolean).join(', ');
  return (
    <View
      ref={useArrival<View>()}
      {...adjustable({ label: t('deck', 'Bläddra bland korten'), value, step, across })}
      style={styles.leafing}
    />
  );
}

/** A stack without an end: after the last card comes the first. */
export function AlbumStackView({ album, albumCards, initialCard, initialSn, showCard }: Props) {
  const deck = useMemo(() => deckOf(albumCards), [albumCards]);
  const [place, setPlace] = useState<(Place & { lap: number }) | null>(null);
  /**
   * The thrown cards that can still be seen flying. The newest comes first, because it flies below
   * the others.
   */
  const [flying, setFlying] = useState<Drawn[]>([]);
  const [room, setRoom] = useState(DECK);
  const hasPressed = deck.some(({ card }) => card.id === initialCard);
  // The deck may lack `initialCard` until its serial numbers are loaded. But once the stack is open
  // (`place`), a missing card has been given away, and needs no numbers.
  const isAwaited = useRows(
    album,
    needsRows(albumCards, place && !hasPressed ? null : initialCard),
  );

  // A link may lead here although the viewer has no card of this album.
  if (!deck.length && albumCards.length && !isAwaited)
    return <Navigate to={`/rezeduzi/${album}/grid`} replace />;
  const lacksPressed = isAwaited && !place && !hasPressed;
  if (!deck.length || !checkAlbumLoaded(albumCards) || lacksPressed) return <Busy asLayer />;

  const top = place ? indexOf(deck, place) : startOf(deck, initialCard, initialSn);
  // In a small stack, a thrown copy is back at the bottom while it can still be seen flying. It is
  // then drawn twice, and needs two keys. So each lap through the stack has keys of its own.
  const lapAt = (index: number) => (place?.lap ?? 0) + Math.floor(index / deck.length);
  const standAt = (index: number) => setPlace({ ...placeAt(deck, index), lap: lapAt(index) });
  // Before `place` is first set, wait for the serial numbers (`isAwaited`): until they are loaded,
  // the copy that the viewer wants to see may be missing.
  const now = placeAt(deck, top);
  if (place ? !sameJson({ ...now, lap: place.lap }, place) : !isAwaited) standAt(top);

  const pile: Drawn[] = range(0, Math.min(DEPTH, deck.length) - 1).map((depth) => {
    const copy = deck[(top + depth) % deck.length];
    return { key: `${copy.key} ${lapAt(top + depth)}`, copy, depth };
  });

  // On a small phone, the heading of the album leaves too little room for a whole card.
  const scale = Math.min(1, room / DECK);

  return (
    <FirstHeading
      of="stack"
      testID="stack"
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      style={[styles.area, { transform: [{ translateY: LOWER }, { scale }] }]}
    >
      <Title>{titleOf(deck[top].card)}</Title>
      <Leafing deck={deck} top={top} step={(by) => standAt(top + (by > 0 ? 1 : deck.length - 1))} />
      {[...pile.reverse(), ...flying].map(({ key, copy, depth = 0 }: Drawn) => (
        <StackItem
          key={key}
          {...{ copy, depth, showCard }}
          isFlying={flying.some((one) => one.key === key)}
          onThrown={() => {
            setFlying((others) => [{ key, copy }, ...others]);
            standAt(top + 1);
          }}
          onGone={() => setFlying((others) => others.filter((one) => one.key !== key))}
        />
      ))}
    </FirstHeading>
  );
}

const styles = StyleSheet.create({
  area: {
    ...StyleSheet.absoluteFill,
    bottom: '14%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  leafing: { position: 'absolute', ...boxOf(CARD + 40), borderRadius: 20 },
});
