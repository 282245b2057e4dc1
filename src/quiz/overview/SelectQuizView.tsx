/*
 * Builds the overview from the games in the store, sorted into groups by whose turn it is and how
 * far they have come. Each group goes to its own section, and sections without ongoing games or
 * challenges draw nothing. The buttons for new games stand on top and depend on `isFull` from the
 * same grouping. `Flashes` comes last and lays its messages over the page when there are any.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Aloud } from '@/ui/text/Aloud';
import { useTimeout } from '@/ui/useTimeout';
import { shared } from '../kit/measures';
import { QuizButton } from '../kit/QuizButton';
import { Words } from '../kit/Words';
import { denyGame } from '../state/quizActions';
import { groupGames } from '../state/rules';
import { gamesOf, type Player } from '../state/selectors';
import { Flashes } from './Flashes';
import { Idle, Pending } from './gameLists';
import { GameStats } from './GameStats';

const LIMIT_SHOWN = 2000;

interface Props {
  user: Player;
  onFindFriend: () => void;
}

function NewGameButtons({ isFull, onFindFriend }: { isFull: boolean; onFindFriend: () => void }) {
  const t = useTexts('quiz.startpage');
  const navigate = useNavigate();
  const [showsLimit, setShowsLimit] = useState(false);
  // The delay is null while the message is hidden. Once shown, it is taken away after LIMIT_SHOWN
  // milliseconds.
  useTimeout(() => setShowsLimit(false), showsLimit ? LIMIT_SHOWN : null);

  // When the limit is reached the buttons look pale but still take presses, so that a press can
  // explain why no game starts.
  const button = (label: string, start: () => void) => (
    <QuizButton
      icon="plus"
      size={20}
      label={label}
      onPress={isFull ? () => setShowsLimit(true) : start}
      style={styles.button}
    />
  );
  // The view for the limit message keeps its fixed height when empty, so the lists below don't
  // jump when the text comes and goes.
  return (
    <>
      <View style={[styles.buttons, isFull && styles.pale]}>
        {button(t('btn_challenge_friend', 'Utmana en\nvän'), onFindFriend)}
        {button(t('btn_challenge_stranger', 'Utmana en\nfrämling'), () =>
          navigate('/quiz/initrandom'),
        )}
      </View>
      <View style={styles.limit}>
        {showsLimit && (
          <Aloud>
            <Words size={20} face="Black">
              {t('max_active', 'Max 5 aktiva spel åt gången.')}
            </Words>
          </Aloud>
        )}
      </View>
    </>
  );
}

/** All games of the viewer. */
export function SelectQuizView({ user, onFindFriend }: Props) {
  const dispatch = useDispatch();
  const games = useAppSelector(gamesOf);
  // Groups again only if the games or the viewer change, so other renders hand the same arrays to
  // the sections.
  const groups = useMemo(() => groupGames(games, user.userId), [games, user.userId]);
  return (
    <View testID="quiz-overview" style={[shared.column, styles.overview]}>
      <NewGameButtons isFull={groups.isFull} onFindFriend={onFindFriend} />
      <Pending games={groups.myTurn} />
      <Pending games={groups.theirTurn} isOpponent />
      <Idle games={groups.incoming} onDenyGame={(id) => void dispatch(denyGame([id]))} />
      <GameStats user={user} games={groups.finished} />
      <View style={styles.filler} />
      <Flashes user={user} declined={groups.declined} />
    </View>
  );
}

/**
 * `filler` takes the height left under the statistics, and at least 150, which works because
 * `overview` itself may grow.
 */
const styles = StyleSheet.create({
  overview: { flexGrow: 1 },
  buttons: { flexDirection: 'row', gap: rel(14), marginHorizontal: rel(16), marginTop: rel(10) },
  button: { flex: 1, height: rel(72), gap: rel(12), borderRadius: rel(20) },
  pale: { opacity: 0.5 },
  limit: { height: rel(44), paddingTop: rel(10) },
  filler: { flexGrow: 1, minHeight: rel(150), backgroundColor: baseColors.black },
});
