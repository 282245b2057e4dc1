/*
 * Draws one or two pairs of icon and number in a row through a shared helper, `count`. Icons,
 * digits and gaps all derive from `size`, so a caller scales the whole row with one value.
 */
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/assets/iconCodes';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';

interface Props {
  /** Missing where only the points count. */
  correct?: number | string;
  points: number | string;
  size?: number;
  color?: string;
  /** A picture to show instead of the check mark. */
  check?: number;
}

/** A check mark with the number of right places, and a star with the points. */
export function Score({ correct, points, size = rel(18), color = baseColors.black, check }: Props) {
  const t = useTexts('prediction.global');
  // `check` replaces only the check mark, never the star. The digits are hidden from screen
  // readers because the label on the row already speaks them. With size 20, the icon stands 5 from
  // its number.
  const count = (icon: IconName, tint: string, number: number | string, spoken: string) => (
    <View {...namedDrawing(spoken)} style={[styles.row, { gap: size / 4 }]}>
      {check && icon === 'check-alt' ? (
        <Picture source={check} style={{ width: size, height: size }} />
      ) : (
        <RenderIcon name={icon} size={size} color={tint} />
      )}
      <B aria-hidden style={{ fontSize: size, color }}>
        {number}
      </B>
    </View>
  );
  // Compares with `undefined`, so that a count of 0 right places is still shown.
  return (
    <View style={[styles.row, { gap: size * 0.7 }]}>
      {correct !== undefined &&
        count(
          'check-alt',
          baseColors.green,
          correct,
          t('right', '{{number}} rätt', { number: correct }),
        )}
      {count(
        'star',
        baseColors.orange,
        points,
        t('points', '{{number}} poäng', { number: points }),
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
