/*
 * Draws the blocks with a number and a label on the statistics page. Three of them wrap their
 * number in `Playing`, which gets the progress of an animation from `usePlay` and hands it to
 * `Drawing`; the block for groups has a still picture instead. `Count` sets the number and label
 * in each block, so they look alike apart from their size.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import type { ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Image } from '@/ui/pictures/Image';
import { B } from '@/ui/text/textStyles';
import { block } from './blockStyles';
import { Drawing } from './Drawing';
import { burstingHeart, cardsInHand, shiningTrophy } from './scenes';
import type { Scene } from './shapes';
import { usePlay, type Play } from './usePlay';

const people = require('@/assets/img/account/ppl.png');

interface CountProps {
  value?: number;
  colors: ProfileColors;
}

interface AnimatedProps extends CountProps {
  /** Seconds between two plays of the animation. */
  timing: number;
}

/**
 * Sets a number and, after it, its label. Font and line scale together: a `size` of 30 gives a
 * font of rel(30) and a line of rel(36). A `value` of 0 is shown as a number, while `undefined`
 * leaves the line blank above the label.
 */
function Count({ value, size, colors, children }: CountProps & { size: number; children: string }) {
  // The line keeps its height even if there is no number.
  const height = rel(size * 1.2);
  return (
    <>
      <B
        extra
        numberOfLines={1}
        style={{ fontSize: rel(size), height, lineHeight: height, color: colors.dv }}
      >
        {value}
      </B>
      <B extra style={[block.label, { color: colors.tx }]}>
        {children}
      </B>
    </>
  );
}

/**
 * `value` is left out because `Playing` doesn't show it: the number arrives inside `children`.
 * `style` comes last in the block's list of styles, so it can override the common box and its
 * background.
 */
interface PlayingProps extends Omit<AnimatedProps, 'value'> {
  testID: string;
  scene: Scene;
  play: Play;
  style: StyleProp<ViewStyle>;
  sceneStyle: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * A block with an animation, which a tap starts again. It is no button for screen readers, because
 * the tap does nothing else.
 */
function Playing({
  testID,
  scene,
  play,
  timing,
  colors,
  style,
  sceneStyle,
  children,
}: PlayingProps) {
  // `progress` is a shared value and isn't read here, so the frames of the animation reach the
  // drawing without rendering this block again.
  const { progress, restartAnim } = usePlay(play, timing);
  return (
    <Pressable
      testID={testID}
      accessible={false}
      tabIndex={-1}
      onPress={restartAnim}
      style={[block.box, { backgroundColor: colors.light }, style]}
    >
      <View aria-hidden style={[styles.scene, sceneStyle]}>
        <Drawing scene={scene} progress={progress} />
      </View>
      {children}
    </Pressable>
  );
}

/**
 * Only `value` is held back for `Count`; `timing` and `colors` pass on to `Playing` in `rest`. The
 * scene is drawn before the children, so in this row the picture takes the first half of the width
 * and the number the second.
 */
export function CardsCollected({ value, ...rest }: AnimatedProps) {
  const t = useTexts('profile.statistics');
  return (
    <Playing
      testID="cards-block"
      scene={cardsInHand}
      play={{ there: 3000, andBack: true }}
      style={styles.cards}
      sceneStyle={styles.hand}
      {...rest}
    >
      <View style={[block.centred, styles.half]}>
        <Count value={value} size={30} colors={rest.colors}>
          {t('unique_cards', 'Unika samlarkort')}
        </Count>
      </View>
    </Playing>
  );
}

/**
 * On the page, this block stands in a row beside the column of the trophy and group blocks. The
 * row stretches it to the height of that column, which is at least twice rel(86) plus the gap of
 * 10.
 */
export function HeartBlock({ value, ...rest }: AnimatedProps) {
  const t = useTexts('profile.statistics');
  return (
    <Playing
      testID="heart-block"
      scene={burstingHeart}
      play={{ there: 1000, andBack: false }}
      style={[block.centred, styles.hearts]}
      sceneStyle={styles.heart}
      {...rest}
    >
      <Count value={value} size={28} colors={rest.colors}>
        {t('vote_nr', 'HJÄRTTRYCK')}
      </Count>
    </Playing>
  );
}

/**
 * The trophy and group blocks both have `flexGrow`, so they share the height that is left if their
 * column is stretched.
 */
export function TrophyBlock({ value, ...rest }: AnimatedProps) {
  const t = useTexts('profile.statistics');
  return (
    <Playing
      testID="trophy-block"
      scene={shiningTrophy}
      play={{ there: 1500, andBack: true }}
      style={[block.centred, styles.small]}
      sceneStyle={styles.trophy}
      {...rest}
    >
      <View style={styles.column}>
        <Count value={value} size={34} colors={rest.colors}>
          {t('trophies', 'TROFÉER')}
        </Count>
      </View>
    </Playing>
  );
}

/**
 * Needs no `timing`, as nothing moves and a tap does nothing. The picture is 60 wide with a margin
 * of 13 on both sides, which makes 86, the width of the trophy's scene. So the numbers of the two
 * blocks line up; change these widths together.
 */
export function GroupBlock({ value, colors }: CountProps) {
  const t = useTexts('profile.statistics');
  return (
    <View
      testID="groups-block"
      style={[block.box, block.centred, styles.small, { backgroundColor: colors.light }]}
    >
      <Image source={people} contentFit="contain" style={styles.people} />
      <View style={styles.column}>
        <Count value={value} size={34} colors={colors}>
          {t('groups', 'GRUPPER')}
        </Count>
      </View>
    </View>
  );
}

/**
 * `scene` takes no touches itself, so a tap on the picture goes to the Pressable around it.
 */
const styles = StyleSheet.create({
  scene: { pointerEvents: 'none' },
  half: { width: '50%' },
  cards: { flexDirection: 'row', height: rel(90), marginBottom: rel(20) },
  // As high as the block, so that the arm in the picture ends at the block's lower edge.
  hand: { width: '50%', height: rel(90), alignSelf: 'flex-end' },
  hearts: { flex: 1, paddingTop: rel(4), paddingBottom: rel(14) },
  heart: { width: 130, height: 100 },
  small: { flexGrow: 1, flexDirection: 'row', minHeight: rel(86) },
  trophy: { width: rel(86), height: rel(82), marginTop: -rel(7) },
  people: { width: rel(60), height: rel(60), marginHorizontal: rel(13) },
  column: { width: rel(84), alignItems: 'center' },
});
