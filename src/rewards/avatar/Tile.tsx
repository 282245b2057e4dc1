/*
 * Draws the square tiles of the avatar editor. `Tile` compares the rank an item needs with the
 * rank the viewer has reached, and from that derives the spoken label, whether a press is
 * possible, and the marks over the picture. `TileFace` is the bare square, which the category
 * tiles use as well.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { RankStar } from '../parts/RankStar';
import {
  ChosenMark,
  CornerDisc,
  NewMark,
  spokenChoice,
  TILE,
  TILE_RADIUS,
  Veil,
} from '../parts/tiles';
import { reachedRank } from '../state/ranks';

/**
 * Hidden from screen readers with all its marks, so the button around it must supply the name and
 * the state in words.
 */
export const TileFace = ({ light, children }: { light: string; children: ReactNode }) => (
  <View aria-hidden style={[styles.face, { backgroundColor: light }]}>
    {children}
  </View>
);

interface Props {
  name: string;
  light: string;
  isChosen: boolean;
  /** The rank from which it can be chosen. */
  rank?: number;
  onPress: () => void;
  testID?: string;
  children: ReactNode;
}

/** A button that chooses an item for the avatar, or a colour for its body. */
export function Tile({ name, light, isChosen, rank = 0, children, ...button }: Props) {
  const t = useTexts('settings.style');
  const reached = useAppSelector(reachedRank);
  // If the viewer has reached rank 4, an item of rank 3 has no rank mark, one of rank 4 gets the
  // NewMark, and one of rank 5 is disabled under a veil with a lock and its rank. An item without
  // a rank counts as 0, so it is open from the start.
  return (
    <Pressable
      role="button"
      aria-label={spokenChoice(t, name, rank, reached, isChosen)}
      disabled={rank > reached}
      {...button}
    >
      <TileFace light={light}>
        {children}
        {isChosen && <ChosenMark />}
        {rank === reached && <NewMark />}
        {rank > reached && (
          <Veil style={styles.veil}>
            <CornerDisc>
              <RenderIcon name="lock" size={rel(13)} color={baseColors.teal} />
            </CornerDisc>
            <RankStar
              rank={rank}
              size={rel(40)}
              fontSize={Math.max(11, rel(12))}
              style={styles.star}
            />
          </Veil>
        )}
      </TileFace>
    </Pressable>
  );
}

/**
 * `overflow` cuts the drawing off at the round corners. The veil is half transparent, so a locked
 * item can still be seen.
 */
const styles = StyleSheet.create({
  face: { width: TILE, height: TILE, overflow: 'hidden', borderRadius: TILE_RADIUS },
  veil: { backgroundColor: 'rgba(14, 19, 64, 0.50)' },
  star: { position: 'absolute', right: rel(4), bottom: rel(5) },
});
