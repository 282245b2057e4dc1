/*
 * Shows the button that opens the dialog for sharing the viewer's prediction or its result.
 * Nothing is prepared until the press: `open` then reads the store once and builds both what a
 * group receives and what the picture shows. The dialog gets these as props, so it keeps showing
 * the state from the moment of the press.
 */
import { StyleSheet } from 'react-native';
import { useStore } from 'react-redux';

import type { RootState } from '@/core/store/RootState';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts, type Texts } from '@/core/texts/texts';
import type { Shareable } from '@/groups/state/chat/sharePrediction';
import { baseColors } from '@/ui/colorStyles';
import { Button } from '@/ui/controls/Button';
import { openDialog } from '@/ui/modal/BoxDialog';
import type { MarkedPrediction } from '../state/records';
import { getPredictedCompetition, getUserPrediction, getUserResult } from '../state/selectors';
import { pointsOf } from '../state/slots';
import { ShareDialog } from './ShareDialog';

interface Props {
  cid: number;
  /**
   * Chooses the texts of the button and the dialog, and the form of the content that a group
   * receives.
   */
  type: Shareable['type'];
  /** Whether the button is on a card of the page `/prediction/start`. */
  onCard?: boolean;
}

/**
 * For a prediction, `onCard` changes the headline's wording but not its key. For a result, it also
 * changes the key.
 */
function dialogTexts({ type, onCard }: Props, t: Texts) {
  if (type === 'prediction') {
    return {
      headline: t('share.headline', onCard ? 'Dela min tippning' : 'Dela tippning'),
      info: t('share.info', 'Klicka på en av grupperna för att dela din tippning i gruppchatten.'),
    };
  }
  return onCard
    ? {
        headline: t('share.headline2', 'Dela resultat'),
        info: t(
          'share.info2',
          'Klicka på en av grupperna för att dela dit resultat i gruppchatten.',
        ),
      }
    : {
        headline: t('global.headline2', 'Dela resultat'),
        info: t(
          'share.info2',
          'Klicka på en av grupperna för att dela ditt resultat i gruppchatten.',
        ),
      };
}

/**
 * Turns each marked entry into an object with the entry's id as key, so `{ entry_id: 301, correct:
 * true }` becomes `{ 301: 1 }`. The order must stay as it is, because `slotOf` finds the entry for
 * a place by its position in `result`.
 */
const resultOf = (cid: number, prediction: MarkedPrediction) => ({
  cid,
  result: prediction.result.map(({ entry_id, correct }) => ({ [entry_id]: Number(correct) })),
  score: pointsOf(prediction),
});

export function ShareButton(props: Props) {
  const { cid, type, onCard } = props;
  const dispatch = useDispatch();
  // The store itself is enough, since the state is needed only at a press. A selector would redraw
  // the button whenever its value changed.
  const store = useStore<RootState>();
  const t = useTexts('prediction');

  function open() {
    const state = store.getState();
    const competition = getPredictedCompetition(state, cid);
    // Without the competition there is nothing to draw, and an overlay that is already open must
    // not be replaced.
    if (!competition || state.life.overlay) return;
    const prediction = getUserResult(state, cid);
    // On a card, a group receives the prediction from `getUserPrediction`, elsewhere the one from
    // `getUserResult`. The picture uses `getUserResult` in both cases.
    const shared: Shareable =
      type === 'prediction'
        ? {
            type,
            content: { cid, prediction: onCard ? getUserPrediction(state, cid) : prediction },
          }
        : { type, content: resultOf(cid, prediction) };
    const shown = { ...dialogTexts(props, t), shared, competition, prediction };
    dispatch(openDialog(<ShareDialog {...shown} />));
  }

  return (
    <Button type="long" shadow={baseColors.purple} onPress={open} style={styles.button}>
      {type === 'prediction'
        ? t('global.share_prediction', 'Dela tippning')
        : t('global.share_result', 'Dela resultat')}
    </Button>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'center',
    marginBottom: 4,
    borderWidth: 2,
    borderColor: baseColors.pink,
    backgroundColor: 'white',
  },
});
