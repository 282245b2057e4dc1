/*
 * Lays out one finished game as two mirrored sides with the score between them. Both sides come
 * from the same helper, which puts a crown on the player named in `winner`. If the points are
 * equal, a clock beside the score also marks that player, since the numbers alone don't tell who
 * won.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { ProfileImage } from '../kit/ProfileImage';
import { Clock, Crown } from '../kit/signs';
import { Words } from '../kit/Words';
import { pointsOf } from '../state/rules';
import type { Player, ShownGame } from '../state/selectors';

interface Props {
  user: Player;
  game: ShownGame;
  /** Dark text, for a white card. */
  dark?: boolean;
}

/** A finished game: the viewer, the score, the opponent, and a crown on the winner's side. */
export function MatchRow({ user, game, dark }: Props) {
  const [mine, theirs] = pointsOf(game, user.userId);
  // The check for a player matters when both the opponent and `winner` are missing: two undefined
  // values would otherwise count as equal.
  const hasWon = (player?: Player) => !!player && game.winner === player.userId;
  const side = (player: Player | undefined, crown: object) => (
    <View style={styles.side}>
      <View style={styles.picture}>
        {player && <ProfileImage player={player} size={60} />}
        {hasWon(player) && <Crown onDisc size={28} of={player?.username} style={crown} />}
      </View>
      <Words size={14} face="Bold" dark={dark} numberOfLines={1} style={styles.name}>
        {player?.username}
      </Words>
    </View>
  );
  // At 7 - 7 with the viewer as winner, the clock stands left of the score. At 8 - 6 there is
  // none, only the crown.
  const clock = (player: Player | undefined, place: object) =>
    mine === theirs && hasWon(player) && <Clock size={16} dark={dark} style={place} />;
  return (
    <View testID="match" style={styles.row}>
      {side(user, styles.ownCrown)}
      <View style={styles.score}>
        {clock(user, styles.ownClock)}
        <Words size={dark ? 28 : 32} face="Black" dark={dark}>{`${mine} - ${theirs}`}</Words>
        {clock(game.opponent, styles.otherClock)}
      </View>
      {side(game.opponent, styles.otherCrown)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: rel(110), flexDirection: 'row', alignItems: 'center' },
  side: { flex: 1, alignItems: 'center' },
  picture: { width: rel(60), height: rel(60) },
  name: { marginTop: rel(7), maxWidth: '100%' },
  score: { justifyContent: 'center' },
  ownCrown: { top: -rel(8), right: 0, transform: [{ rotate: '20deg' }] },
  otherCrown: { top: -rel(8), left: 0, transform: [{ rotate: '-20deg' }] },
  ownClock: { left: -rel(25) },
  otherClock: { right: -rel(25) },
});
