/*
 * Turns the reason for a missing game into a text, and shows it in a dialog with a picture and a
 * button. The caller supplies the wording for a plain refusal, because that depends on how the
 * game was requested.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { errorText } from '@/core/texts/errorText';
import { useTexts } from '@/core/texts/texts';
import { Image } from '@/ui/pictures/Image';
import { QuizButton } from '../kit/QuizButton';
import { QuizDialog } from '../kit/QuizDialog';
import { Words } from '../kit/Words';
import type { NoGame } from '../state/quizActions';

interface Props {
  reason: NoGame;
  /** The text for a refusal without a known reason. */
  refused: string;
}

/** Says why there is no game, and leads back. */
export function Refusal({ reason, refused }: Props) {
  const t = useTexts('quiz.modal');
  const tStart = useTexts('quiz.startpage');
  // Has one text for each reason, and the reason picks its entry. A new reason needs an entry
  // here, or the dialog would have neither a name nor a message.
  const text = {
    offline: errorText('OFFLINE'),
    later: t('not_started', 'Spelet kunde inte startas. Försök igen om en stund.'),
    full: tStart('max_active', 'Max 5 aktiva spel åt gången.'),
    playing: t('already_playing', 'Ni har redan ett spel igång.'),
    forbidden: t('not_available', 'Den här spelaren kan inte utmanas just nu.'),
    refused,
  }[reason];
  // The cross, Escape and the button share this, so each way of closing the dialog also leaves the
  // page.
  const goBack = useGoBack();
  return (
    <QuizDialog name={text} onCross={goBack}>
      <Image
        source={require('@/assets/img/robot/confused.png')}
        contentFit="contain"
        style={styles.robot}
      />
      <Words size={24} dark>
        {text}
      </Words>
      <QuizButton label={t('ok', 'Ok').toUpperCase()} onPress={goBack} />
    </QuizDialog>
  );
}

const styles = StyleSheet.create({ robot: { width: rel(170), height: rel(140) } });
