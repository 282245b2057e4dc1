/*
 * Presents the two players of a new game under a heading, with confetti, and leads on to the first
 * round. It holds no state and starts nothing itself: the game must already exist, because the
 * button builds its route from `gameId`. The button fades in, while the heading and the players
 * carry no such style here.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useNavigate } from 'react-router';

import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Confetti } from '@/ui/particles/Confetti';
import { FaceOff } from '../kit/FaceOff';
import { shared } from '../kit/measures';
import { fadeIn } from '../kit/motions';
import { QuizButton } from '../kit/QuizButton';
import { Words } from '../kit/Words';
import { roundPath } from '../state/paths';
import type { Player } from '../state/selectors';

interface Props {
  user: UserRecord;
  /**
   * May be missing, or lack some fields. It is handed to `FaceOff` as it is, so nothing here may
   * read from it unguarded.
   */
  opponent?: Partial<Player>;
  gameId: string;
}

/** The two players of a new game, and the button to the first round. */
export function VSAnim({ user, opponent, gameId }: Props) {
  const t = useTexts('quiz.friend');
  const navigate = useNavigate();
  return (
    <View style={[shared.centred, styles.page]}>
      <Words role="heading" size={60} face="Black">
        {t('lets_go', 'Nu kör vi!')}
      </Words>
      <FaceOff user={user} opponent={opponent} />
      <Animated.View style={fadeIn(500, 1000)}>
        <QuizButton
          label={t('btn_continue', 'Fortsätt')}
          onPress={() => navigate(roundPath(gameId))}
        />
      </Animated.View>
      <Confetti pieces={20} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { gap: rel(60) } });
