/*
 * Draws the predictions tile, which leads to the prediction page when pressed. `Tippa` puts the
 * viewer's badge first and then hands its props on, to `Result` if the card has a result and
 * otherwise to `Invitation`. Both parts stack their contents in a half tile and set them side by
 * side in a full one.
 */
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { PredictionScoreBadge } from '@/predictions/parts/PredictionScoreBadge';
import { Score } from '@/predictions/parts/Score';
import { getUserScore } from '@/predictions/state/selectors';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { useClockReading } from '@/ui/useClockReading';
import { reminderTime, type PredictionCard } from './predictionCard';
import { Divider, Widget, widgetStyles } from './Widget';

interface Props {
  card: PredictionCard;
  isHalf: boolean;
}

function Result({ card: { label, correct, score }, isHalf }: Props) {
  const t = useTexts('startpage.header_prediction');
  // A half tile has less room, so the text style, the layout and the size of the score all follow
  // `isHalf`.
  const size = isHalf ? widgetStyles.narrow : widgetStyles.large;
  return (
    <View style={isHalf ? widgetStyles.texts : styles.line}>
      <View style={!isHalf && widgetStyles.texts}>
        <B style={widgetStyles.small}>{t('your_result', 'DITT RESULTAT')}</B>
        <B numberOfLines={1} style={size}>
          {label}
        </B>
      </View>
      {!isHalf && isPhone && <Divider />}
      <Score correct={correct} points={score} size={rel(isHalf ? 15 : 18)} />
    </View>
  );
}

function Invitation({ card: { isOpen, deadline }, isHalf }: Props) {
  const t = useTexts('startpage.header_prediction');
  // Three outcomes matter below: null if predictions are closed or there is nothing to remind of,
  // an empty text, and a text with the time to show.
  const left = useClockReading(() => (isOpen ? reminderTime(deadline) : null), 30_000);
  const size = isHalf ? widgetStyles.narrow : widgetStyles.large;
  // `isOpen` has to be tested first, because `left` is null for closed predictions too. The test
  // for null must then come before the one for an empty text, since both count as false. An open
  // card with a time gets the reminder and the clock; with an empty text it gets the words about
  // closing soon, and no clock.
  function words() {
    if (!isOpen) return t('predictions_closed', 'Tippningen är stängd');
    if (left === null) return t('next_prediction', 'Tippa nästa omgång');
    // The two keys look swapped, but the translations have them like this.
    return left ? t('will_soon', 'Glöm inte tippa') : t('dont_forget', 'Tippningen stänger snart');
  }
  return (
    <View style={isHalf ? widgetStyles.texts : styles.line}>
      <B numberOfLines={2} style={[size, !isHalf && widgetStyles.texts]}>
        {words()}
      </B>
      {!!left && (
        <View style={styles.figures}>
          <RenderIcon name="clock" size={rel(isHalf ? 14 : 17)} color={baseColors.pink} />
          <B semi style={widgetStyles.narrow}>
            {left}
          </B>
        </View>
      )}
    </View>
  );
}

/** The tile about predictions: it asks for one, reminds of the deadline, or shows the result. */
export function Tippa(props: Props) {
  // Selects the badge alone, so that other changes to the score don't redraw the tile. It is
  // undefined while there is no score.
  const badge = useAppSelector((state) => getUserScore(state)?.badge);
  return (
    <Widget isHalf={props.isHalf} onPress={() => getHistory().navigate?.('/prediction/start')}>
      <PredictionScoreBadge badge={badge} style={styles.badge} />
      <Divider />
      {props.card.hasResult ? <Result {...props} /> : <Invitation {...props} />}
    </Widget>
  );
}

/**
 * `line` is the row of a full tile. Half tiles use `widgetStyles.texts` in its place.
 */
const styles = StyleSheet.create({
  badge: { width: rel(45), height: rel(45) },
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: rel(12) },
  figures: { flexDirection: 'row', alignItems: 'center', gap: rel(5) },
});
