/*
 * Draws the viewer's and the opponent's points as one line, and below it a row for each entry that
 * the rules make of the game. A row has one group of marks per player. The position of a group
 * also picks the name from the viewer and the opponent, so the rules must list the viewer's marks
 * first.
 */
import { StyleSheet, View } from 'react-native';

import type { UserRecord } from '@/backend/user/userRecord';
import { QUESTIONS_A_ROUND } from '@/core/contest/rules';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { range } from '@/core/values/numbers';
import { B } from '@/ui/text/textStyles';
import { shared } from '../kit/measures';
import { Mark } from '../kit/signs';
import { Words } from '../kit/Words';
import { resultPoints, roundRows } from '../state/rules';
import type { ShownGame } from '../state/selectors';

/** The score, and both players' answers in each round. */
export function Rounds({ game, user }: { game: ShownGame; user: UserRecord }) {
  const t = useTexts('quiz.game');
  const { userId } = user;
  // Each player gets a mark for every question of a round, even if fewer are answered: the missing
  // ones get an undefined mark, which keeps the groups equally wide. Only the first mark of a
  // group is given the player's name. The opponent can be missing, and then there is no name.
  return (
    <View>
      <View style={[shared.head, styles.score]}>
        <Words size={48} face="Black">
          {resultPoints(game, userId).join(' - ')}
        </Words>
      </View>
      {roundRows(game, userId).map(({ number, title, marks }) => (
        <View key={number} testID="round" style={[shared.row, styles.round]}>
          <Words size={18}>
            <B>{t('round', 'Omgång {{roundNumber}}', { roundNumber: number })}</B> - {title}
          </Words>
          <View style={styles.players}>
            {marks.map((own, player) => (
              <View key={player} style={styles.marks}>
                {range(0, QUESTIONS_A_ROUND - 1).map((at) => (
                  <Mark
                    key={at}
                    mark={own[at]}
                    of={at ? undefined : [user, game.opponent][player]?.username}
                  />
                ))}
              </View>
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  score: { paddingVertical: rel(8) },
  round: { paddingVertical: rel(14), paddingHorizontal: rel(36), gap: rel(10) },
  players: { flexDirection: 'row', justifyContent: 'space-between' },
  marks: { flexDirection: 'row', gap: rel(8) },
});
