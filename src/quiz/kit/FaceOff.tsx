/*
 * Draws the user on the left and the opponent on the right, with the "vs" between them. One inner
 * function builds both sides, and compares each player's id with the game's next player and winner
 * to place the hours and the crown. The motions and their timing are fixed at module level, so a
 * new render hands over the same animation objects.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { openProfile } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Pressable } from '@/ui/controls/Pressable';
import { fadeIn, once, popIn } from './motions';
import { ProfileImage } from './ProfileImage';
import { Crown, Hours } from './signs';
import { Words } from './Words';
import type { QuizGame } from '../state/records';
import { hoursLeft } from '../state/rules';
import type { Player } from '../state/selectors';

/**
 * The view is opaque after 40% of the 500 ms, that is after 200 ms, and slides on until the end.
 */
const outOfMiddle = (translateX: number) =>
  once(
    {
      from: { opacity: 0, transform: [{ translateX }] },
      '40%': { opacity: 1 },
      to: { opacity: 1, transform: [{ translateX: 0 }] },
    },
    500,
  );
/**
 * The user's own side stands on the left, so it starts displaced to the right, towards the middle.
 * The opponent's side mirrors this.
 */
const [fromRight, fromLeft] = [outOfMiddle(rel(100)), outOfMiddle(-rel(100))];
const growing = popIn(0, [0.47, 0.89, 0.42, 1.46]);
/**
 * The "vs" waits 500 ms, until both sides have arrived. It is opaque at 700 ms and has its final
 * size at 1000 ms.
 */
const [vsGrowing, vsFading] = [popIn(500, [0.47, 0.89, 0.42, 2.46]), fadeIn(200, 500)];

interface Props {
  user: UserRecord;
  /** Without an id, the opponent is only a picture, and opens no profile. */
  opponent?: Partial<Player>;
  /** Adds the names, the hours that are left for the move, and the crown. */
  game?: QuizGame;
}

/** The two players face to face. At first they move out from the middle. */
export function FaceOff({ user, opponent, game }: Props) {
  const t = useTexts('quiz');
  const opponentId = opponent?.userId;

  function side(player: Partial<Player> | undefined, isOwn: boolean) {
    // Two missing ids must not count as equal. Otherwise a finished game without a winner would
    // crown an opponent without an id.
    const is = (id?: string) => !!id && id === player?.userId;
    // Stays undefined unless this player has the next move in an unfinished game. The check
    // further down compares with undefined, so 0 hours still show.
    const hours = game && !game.finished && is(game.nextPlayer) ? hoursLeft(game) : undefined;
    const picture = (
      <ProfileImage
        player={player}
        size={100}
        isStranger={!isOwn && !!opponentId && !user.friends?.[opponentId]}
      />
    );
    // Sliding and growing both animate `transform` and set the same animation properties. In one
    // view the second would replace the first, so each has its own.
    return (
      <Animated.View style={isOwn ? fromRight : fromLeft}>
        <Animated.View testID={isOwn ? 'own-side' : 'other-side'} style={growing}>
          {isOwn || !opponentId ? (
            picture
          ) : (
            <Pressable
              role="button"
              aria-label={opponent?.username ?? t('spoken.opponent', 'Motståndare')}
              onPress={() => openProfile(opponentId)}
            >
              {picture}
            </Pressable>
          )}
          {game?.finished && is(game.winner) && (
            <Crown size={78} style={isOwn ? styles.ownCrown : styles.otherCrown} />
          )}
          {hours !== undefined && <Hours size={20} hours={hours} />}
          {game && (
            <Words size={18} face="Bold" numberOfLines={1} style={styles.name}>
              {player?.username}
            </Words>
          )}
        </Animated.View>
      </Animated.View>
    );
  }

  return (
    <View style={styles.row}>
      {side(user, true)}
      <Animated.View style={vsFading}>
        <Animated.View style={vsGrowing}>
          <Words size={40} face="Black">
            {t('game.vs', 'vs')}
          </Words>
        </Animated.View>
      </Animated.View>
      {side(opponent, false)}
    </View>
  );
}

/**
 * The name is 170 wide under a picture of 100, so a left offset of -35, half the difference,
 * centres it. Its absolute position keeps long names from moving the row.
 */
const styles = StyleSheet.create({
  row: {
    width: 0.8 * width,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
  },
  ownCrown: {
    top: -rel(35),
    left: -rel(10),
    transform: [{ scale: 0.6 }, { rotate: '-35deg' }],
  },
  otherCrown: { top: -rel(35), right: -rel(10), transform: [{ scale: 0.6 }] },
  name: {
    position: 'absolute',
    top: rel(120),
    left: -rel(35),
    width: rel(170),
    maxWidth: rel(170),
  },
});
