/*
 * Shows how far the viewer's streak for one album has come, as coloured and grey stars beside a
 * label. The store gives the length of the streak, and everything drawn, including the text for
 * screen readers, is derived from that one number.
 */
import { StyleSheet, View } from 'react-native';

import { BONUS_DAY } from '@/core/contest/rules';
import { isPhone, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { range } from '@/core/values/numbers';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { streakOf } from '../state/selectors';

/**
 * On a phone the stars grow with the screen: a width of 390 gives 19.5.
 */
const STAR = isPhone ? width * 0.05 : 20;
/**
 * The sizes of the tag below are meant for a width of 428, where this factor is 1. At 390 it is
 * about 0.91, and the tag shrinks from 50 by 77 to about 46 by 70.
 */
const TAG = isPhone ? width / 428 : 1;

/**
 * A row of stars. One more is coloured for each day in a row on which the viewer fetches cards. The
 * last one brings the bonus card.
 */
export function DailyBonus({ album }: { album: number }) {
  const t = useTexts('cards.grid');
  const { main } = useJuryColors();
  // A longer streak counts as a full row. If `BONUS_DAY` were 5, a streak of 8 would give 5, and
  // the spoken text couldn't claim more stars than there are.
  const days = useAppSelector((state) => Math.min(BONUS_DAY, streakOf(state, album)));
  // With 3 days, the stars 1 to 3 are coloured and 4 is grey. With 0 days, none is coloured. For
  // the last day the colour goes to the tag behind the star, and the star itself stays white.
  const colorOf = (day: number) => (day <= days ? main : baseColors.lightgray);
  return (
    <View style={styles.box}>
      <B style={styles.label}>{t('daily_bonus', 'Daglig bonus')}</B>
      <View
        accessible
        role="img"
        aria-label={t('stars', '{{days}} av {{most}} stjärnor', { days, most: BONUS_DAY })}
        style={styles.stars}
      >
        {range(1, BONUS_DAY - 1).map((day) => (
          <RenderIcon key={day} name="star" size={STAR} color={colorOf(day)} />
        ))}
        <View style={[styles.tag, { backgroundColor: colorOf(BONUS_DAY) }]}>
          <RenderIcon name="star" size={STAR} color="white" />
        </View>
      </View>
    </View>
  );
}

/**
 * The tag is taller than the white box on purpose of the layout: with a factor of 1 it is 77 high
 * in a box of 52. Centred, it would stand out by 12.5 at both edges, and `top` moves it up by 8,
 * so that it stands out by 20.5 above and 4.5 below, before the rotation. Clipping the box would
 * cut it off.
 */
const styles = StyleSheet.create({
  box: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    width: '95%',
    maxWidth: isPhone ? 370 : 400,
    height: 52,
    marginTop: 15,
    borderRadius: 12,
    backgroundColor: 'white',
    boxShadow: '0 1px 6px rgba(14, 19, 64, 0.14)',
  },
  label: { width: '30%', fontSize: 13, color: baseColors.black, textAlign: 'center' },
  stars: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingRight: 12,
  },
  tag: {
    top: -8 * TAG,
    width: 50 * TAG,
    height: 77 * TAG,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    borderWidth: 2,
    borderColor: 'white',
    boxShadow: '0 1px 4px rgba(14, 19, 64, 0.2)',
    transform: [{ rotate: '8.14deg' }],
  },
});
