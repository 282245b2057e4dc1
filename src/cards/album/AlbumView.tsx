/*
 * Turns the address of an album into a page with a grid of its cards, or a stack of them, and one
 * enlarged card over everything. The path decides what opens first. After that, the local state
 * takes over: `pressed` lays a stack over the grid, and `showing` lays a `CardView` over both. The
 * covered layers stay mounted but out of reach, so closing a layer brings back the one below as it
 * was. The store supplies the cards, and both stacks report a tapped copy through the same
 * `showCard`.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Navigate, useParams } from 'react-router';

import { headRoom, rel } from '@/core/deviceMetrics';
import { useLinkFollowed } from '@/core/navigation/followLink';
import { leadUp } from '@/core/navigation/leadUp';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { integer } from '@/core/values/numbers';
import { outOfReach, unseen } from '@/device/screen/outOfReach';
import { baseColors } from '@/ui/colorStyles';
import { H1, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { Wash } from '../parts/Wash';
import { albumOf, isCollectionKnown, isOwned, makeGetAlbumCards } from '../state/selectors';
import { AlbumGridView } from './AlbumGridView';
import { AlbumStackView } from './AlbumStackView';
import { CardView } from './CardView';
import { DailyBonus } from './DailyBonus';
import type { Copy } from './deck';
import { GetCardButtonView } from './GetCardButtonView';

interface Props {
  album: number;
  name?: string;
  /**
   * What follows ":album/:mode/" in the path. With the id of a card and a serial number, the album
   * opens as a stack of cards, with that copy on top.
   */
  rest: string[];
}

function Album({ album, name, rest }: Props) {
  const t = useTexts('cards.grid');
  // The selector is made once per mounted `Album`, so whatever it remembers outlives a redraw and
  // isn't shared with another album.
  const getAlbumCards = useMemo(() => makeGetAlbumCards(), []);
  const { albumCards } = useAppSelector((state) => getAlbumCards(state, album));
  const isKnown = useAppSelector(isCollectionKnown);
  const count = albumCards.filter(isOwned).length;
  const [pressed, setPressed] = useState<string | null>(null);
  // Only the id and the serial number are passed on to `CardView`, which reads the card from the
  // store again. A change of its counts therefore shows while it is enlarged.
  const [showing, setShowing] = useState<Copy | null>(null);
  // Setting state during a render makes React render again before it draws the children, so no
  // stack is drawn for an album without owned cards. The condition is false the second time, which
  // ends the repetition.
  if (pressed && !count) setPressed(null);
  useLinkFollowed(() => setShowing(null));
  const [hasHeld, setHasHeld] = useState(false);
  // This only ever turns from false to true. Before the collection has loaded, `count` is 0 as
  // well, and without this memory the redirect below would leave a stack from the path at once.
  if (count && !hasHeld) setHasHeld(true);
  // When a stack that the path has opened becomes empty, lead back to the grid.
  if (rest.length === 2 && hasHeld && !count)
    return <Navigate to={`/rezeduzi/${album}/grid`} replace />;

  const stack = { album, albumCards, showCard: setShowing };
  // The close button undoes one step at a time: a stack over the grid goes first, and only the
  // next press leaves the album.
  const goBack = () => (pressed ? setPressed(null) : leadUp('/rezeduzi'));

  return (
    <>
      <View style={[styles.fill, showing && unseen]} {...(showing && outOfReach)}>
        <H1 style={styles.name}>{name}</H1>
        <View style={styles.fill}>
          {/*
           * Under the stack, the grid is invisible, but keeps its size. With another size it would
           * lose its scroll position.
           */}
          <View style={[styles.fill, !!pressed && unseen]} {...(pressed && outOfReach)}>
            <P>
              {isKnown
                ? t('description', 'Du har samlat {{count}} av {{totalCount}} kort', {
                    count,
                    totalCount: albumCards.length,
                  })
                : ' '}
            </P>
            <GetCardButtonView album={album} />
            <DailyBonus album={album} />
            <View style={styles.cards}>
              {rest.length < 2 && (
                <AlbumGridView albumCards={albumCards} onClickCard={setPressed} />
              )}
              {rest.length === 2 && (
                <AlbumStackView
                  key={rest.join()}
                  {...stack}
                  initialCard={rest[0]}
                  initialSn={rest[1]}
                />
              )}
            </View>
          </View>
          {pressed && <AlbumStackView {...stack} initialCard={pressed} />}
        </View>
        <Theme.CloseButton onClickClose={goBack} />
      </View>
      {showing && <CardView id={showing.card.id} sn={showing.sn} close={() => setShowing(null)} />}
    </>
  );
}

export function AlbumView() {
  const params = useParams();
  const id = integer(params.album);
  const album = useAppSelector((state) => albumOf(state, id));
  if (!album) return null;
  // Empty parts are dropped, so "12/40/" gives ['12', '40'] and a path that ends after the mode
  // gives an empty list.
  const rest = (params['*'] ?? '').split('/').filter(Boolean);
  // The key makes another album start with fresh state. Otherwise `pressed` and `hasHeld` would
  // carry over from the previous one.
  return (
    <View style={styles.fill}>
      <Wash />
      <Album key={id} album={id} name={album.short} rest={rest} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  name: {
    marginTop: rel(70) + headRoom,
    marginBottom: 4,
    fontSize: rel(34),
    color: baseColors.darkgray,
  },
  cards: { flex: 1, marginTop: 20 },
});
