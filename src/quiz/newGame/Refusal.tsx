import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useTexts } from '@/core/texts/texts';
import { Image } from '@/ui/pictures/Image';
import { QuizButton } from '../kit/QuizButton';
import { QuizDialog } from '../kit/QuizDialog';
import { Words } from '../kit/Words';

/** Says why there is no game, and leads back. */
export function Refusal({ text }: { text: string }) {
  const t = useTexts('quiz.modal');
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
