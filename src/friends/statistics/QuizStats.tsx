/*
 * Draws a black bar that is a link to "/quiz" as a whole, with the logo and two figures in a row.
 * The counts come from the caller, and a missing one is shown as 0.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { RouterLink } from '@/ui/controls/RouterLink';
import { RisingDots } from '@/ui/particles/RisingDots';
import { Image } from '@/ui/pictures/Image';
import { B } from '@/ui/text/textStyles';
import { block } from './blockStyles';

const star = require('@/assets/img/account/star.png');
const logo = require('@/assets/img/quiz/logo_small.png');

/** Somebody's quiz games, and a button to the quiz. */
export function QuizStats({ games = 0, wins = 0 }: { games?: number; wins?: number }) {
  const t = useTexts('profile.statistics');
  // A plain function that is called while rendering, not a component, so it must not use hooks.
  const figure = (value: number, label: string) => (
    <View style={[block.centred, styles.column]}>
      <B extra white numberOfLines={1} style={styles.number}>
        {value}
      </B>
      <B extra white style={block.label}>
        {label}
      </B>
    </View>
  );
  return (
    <RouterLink to="/quiz" activeOpacity={0.8} style={[block.box, styles.box]}>
      <Image source={star} contentFit="contain" style={styles.star} />
      <RisingDots seconds={6} sway={4} />
      <View style={styles.column}>
        <Image source={logo} contentFit="contain" accessibilityLabel="Quiz" style={styles.logo} />
      </View>
      {figure(games, t('games', 'MATCHER'))}
      {figure(wins, t('wins', 'VINSTER'))}
    </RouterLink>
  );
}

/**
 * The star is out of the row's flow, so the logo and the two figures share the width equally. It
 * reaches from 10 above the bar to 90 below its top, in `rel` units, while the bar is 80 high. The
 * `overflow` of `block.box` cuts off what sticks out.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', height: rel(80), marginBottom: rel(20), backgroundColor: 'black' },
  star: {
    position: 'absolute',
    top: -rel(10),
    width: rel(130),
    height: rel(100),
    opacity: 0.3,
    transform: [{ scaleY: -1 }],
  },
  column: { flex: 1 },
  logo: { flex: 1, marginVertical: rel(10), marginHorizontal: rel(20) },
  number: { fontSize: rel(30), lineHeight: rel(36) },
});
