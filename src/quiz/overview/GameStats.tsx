/*
 * Sums up finished games as two figures, played and won, above a list of the latest ones. Both
 * figures count the whole `games` array, while the list is cut to LATEST: 23 games give the figure
 * 23 and ten rows. Pressing a row opens the result path of that game with `/true` appended.
 */
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { quizColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { shared } from '../kit/measures';
import { Words } from '../kit/Words';
import { resultPath } from '../state/paths';
import type { Player, ShownGame } from '../state/selectors';
import { MatchRow } from './MatchRow';

/**
 * The rows are the first ten of `games`, which isn't sorted here, so the caller has to pass the
 * newest first.
 */
const LATEST = 10;

/**
 * `accessible` joins the number and its label into one element for screen readers.
 */
const Figure = ({ count, label }: { count: number; label: string }) => (
  <View accessible>
    <Words size={42} face="Black">
      {count}
    </Words>
    <Words size={12}>{label.toUpperCase()}</Words>
  </View>
);

/** The viewer's finished games. */
export function GameStats({ user, games }: { user: Player; games: ShownGame[] }) {
  const t = useTexts('quiz.startpage');
  const navigate = useNavigate();
  // Goes by `winner`, not by points, so a game with equal points counts as a win if the viewer is
  // named there.
  const wins = games.filter(({ winner }) => winner === user.userId);
  return (
    <View>
      <View style={shared.head}>
        <Words role="heading" size={24}>
          {t('history', 'Matchhistorik')}
        </Words>
      </View>
      <View style={styles.figures}>
        <Figure count={games.length} label={t('games', 'MATCHER')} />
        <Figure count={wins.length} label={t('wins', 'VINSTER')} />
      </View>
      <View style={styles.bar}>
        {games.length > 0 && <Words size={16}>{t('latest_games', 'Senaste matcher')}</Words>}
      </View>
      {games.slice(0, LATEST).map((game) => (
        <Pressable
          key={game.id}
          role="button"
          onPress={() => navigate(`${resultPath(game.id)}/true`)}
          style={shared.row}
        >
          <MatchRow user={user} game={game} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  figures: {
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    paddingVertical: rel(16),
    backgroundColor: quizColors.darkblue,
  },
  bar: { height: rel(43), justifyContent: 'center', backgroundColor: quizColors.blue },
});
