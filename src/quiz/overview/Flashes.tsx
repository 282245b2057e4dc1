/*
 * Shows at most one dialog at a time over the overview: declined challenges first, then newly
 * finished games. What to show comes from the store and from the `declined` list of the parent.
 * There is no local flag for an open dialog, so one disappears when the store no longer yields
 * games for it. Closing therefore means dispatching an update, not hiding a view.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { ProfileImage } from '../kit/ProfileImage';
import { QuizButton } from '../kit/QuizButton';
import { QuizDialog } from '../kit/QuizDialog';
import { Balloon } from '../kit/signs';
import { Words } from '../kit/Words';
import { denyGame } from '../state/quizActions';
import { isToldOf, unseenResults, type Player, type ShownGame } from '../state/selectors';
import { updateNewResults } from '../state/slice';
import { MatchRow } from './MatchRow';

/**
 * `onClose` has to record the games as seen, or the same dialog stays on the screen.
 */
interface FlashProps {
  games: ShownGame[];
  onClose: () => void;
}

function FlashResults({ user, games, onClose }: FlashProps & { user: Player }) {
  const title = useTexts('quiz.modal')('finished_games', 'Avslutade matcher');
  return (
    <QuizDialog name={title} onCross={onClose}>
      <Words role="heading" size={24} face="Bold" dark>
        {title}
      </Words>
      <ScrollView tabIndex={0} style={styles.results}>
        {games.map((game, at) => (
          <View key={game.id} style={at > 0 && styles.ruled}>
            <MatchRow user={user} game={game} dark />
          </View>
        ))}
      </ScrollView>
    </QuizDialog>
  );
}

/**
 * The pictures of the opponents overlap: `right` and `down` move them from the place of the first
 * one.
 */
const PLACES = [
  { size: 100, right: 0, down: 0, zIndex: 20 },
  { size: 60, right: 55, down: 10, zIndex: 21 },
  { size: 60, right: -60, down: -55, zIndex: 10 },
  { size: 60, right: -60, down: -5, zIndex: 10 },
  { size: 60, right: -20, down: -85, zIndex: 9 },
];

/**
 * Unlike the results dialog, this one passes no `onCross`, so its Ok button is what calls
 * `onClose`.
 */
function FlashDenied({ games, onClose }: FlashProps) {
  const t = useTexts('quiz.modal');
  const noThanks = t('no_thanks', 'Nej tack');
  return (
    <QuizDialog name={noThanks}>
      <View style={styles.group}>
        {games.slice(0, PLACES.length).map(({ id, opponent }, at) => {
          // The slice above keeps `at` within PLACES. A sixth declined game gets no picture, but
          // still counts for the plural text and is acknowledged with the others.
          const { size, right, down, zIndex } = PLACES[at];
          // Positive values move right and down. The second picture goes 55 to the right and 10
          // down, and the last one, with -85, goes up.
          const transform = [{ translateX: rel(right) }, { translateY: rel(down) }];
          return (
            <View
              key={id}
              style={[styles.decliner, { zIndex, transform, width: rel(size), height: rel(size) }]}
            >
              {opponent && <ProfileImage player={opponent} size={size} />}
              {at === 0 && (
                <Balloon size={18} colour={baseColors.red} text={noThanks} style={styles.bubble} />
              )}
            </View>
          );
        })}
      </View>
      <Words size={24} dark>
        {games.length > 1
          ? t(
              'friends_said_no',
              'Dina vänner tackade nej. Bara att skaka av sig och utmana någon annan.',
            )
          : t(
              'friend_said_no',
              'Din vän tackade nej. Bara att skaka av sig och utmana någon annan.',
            )}
      </Words>
      <QuizButton label={t('ok', 'Ok')} onPress={onClose} />
    </QuizDialog>
  );
}

/** Messages that show once: first who has declined a game, and then which games have ended. */
export function Flashes({ user, declined }: { user: Player; declined: ShownGame[] }) {
  const dispatch = useDispatch();
  const results = useAppSelector(unseenResults);
  // The filter makes a new array at each run. Comparing the elements with `shallowEqual` avoids a
  // new render while the same games remain.
  const untold = useAppSelector(
    (state) => declined.filter(({ id }) => !isToldOf(state, id)),
    shallowEqual,
  );

  // Checked before the results, so finished games wait until no untold refusal is left.
  if (untold.length) {
    const acknowledge = () => {
      // Remember that the viewer has seen this message, because the service may go on listing the
      // declined games.
      dispatch(updateNewResults(untold, user.userId));
      // Sends the ids of all untold games in one call, including those without a picture.
      void dispatch(denyGame(untold.map(({ id }) => id)));
    };
    return <FlashDenied games={untold} onClose={acknowledge} />;
  }
  if (!results.length) return null;
  return (
    <FlashResults
      user={user}
      games={results}
      onClose={() => dispatch(updateNewResults(results, user.userId))}
    />
  );
}

/**
 * Each `decliner` is absolute and centred by the group, with its lower edge 40 above the bottom.
 * The offsets in PLACES start from there, so changing `bottom` moves the whole cluster.
 */
const styles = StyleSheet.create({
  results: { flexGrow: 0, alignSelf: 'stretch', height: rel(370) },
  ruled: { borderTopWidth: 1, borderTopColor: baseColors.lightgray },
  group: { height: rel(173), alignSelf: 'stretch', alignItems: 'center' },
  decliner: { position: 'absolute', bottom: rel(40) },
  bubble: { top: rel(10), right: -rel(55), transform: [{ rotate: '25deg' }] },
});
