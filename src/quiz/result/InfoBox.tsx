/*
 * Tells whose turn it is in a running game and, on the viewer's turn, offers the button that opens
 * the round. While the opponent is to play there is only a text, chosen by whether the game is
 * past its first round. Otherwise the box shows the round number and, if known, the title of its
 * category.
 */
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { quizColors } from '@/ui/colorStyles';
import { QuizButton } from '../kit/QuizButton';
import { Words } from '../kit/Words';
import { roundPath } from '../state/paths';
import type { QuizGame } from '../state/records';

interface Props {
  game: QuizGame;
  isMyTurn: boolean;
  /** How many questions the viewer has answered in the current round. */
  answered: number;
}

/** Whose turn it is. If it is the viewer's, there is a button to the round. */
export function InfoBox({ game: { id, round, result }, isMyTurn, answered }: Props) {
  const t = useTexts('quiz.game');
  const navigate = useNavigate();
  if (!isMyTurn) {
    return (
      <View style={styles.box}>
        <Words size={20}>
          {round > 1
            ? t('opponents_turn_2', 'Du har svarat på frågorna.\nNu är det motståndarens tur!')
            : t('opponents_turn_1', 'Motståndaren har inte spelat än.\nSnart är det din tur!')}
        </Words>
      </View>
    );
  }
  // Undefined as long as the result, the round or its category is missing. The round number is
  // used as the index without any shift.
  const title = result?.rounds[round]?.category?.title;
  // With no title to show, the round number becomes the large line. Round 3 with nothing answered
  // and no category gets size 32 in bold, while round 1 stays at 18.
  const isOpener = round > 1 && !answered && !title;
  return (
    <View style={styles.box}>
      <Words role="heading" size={isOpener ? 32 : 18} face={isOpener ? 'Bold' : 'Regular'}>
        {t('round', 'Omgång {{roundNumber}}', { roundNumber: round })}
      </Words>
      {!!title && (
        <Words size={32} face="Bold">
          {title}
        </Words>
      )}
      <QuizButton
        label={t('start_round', 'Starta omgång')}
        onPress={() => navigate(roundPath(id))}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    marginHorizontal: rel(16),
    marginBottom: rel(20),
    padding: rel(20),
    borderRadius: rel(20),
    backgroundColor: quizColors.blue,
  },
  button: { marginTop: rel(14) },
});
