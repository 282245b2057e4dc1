/*
 * Draws one table of predictions as a list of cards, or a podium with a headline when no row has a
 * username. Without a `cid` the rows are plain standings; with one they are buttons that unfold
 * the member's prediction below the row. Both kinds draw their content through the same row
 * component, and the list remembers just the user id of the open row. The podium is exported as
 * well, for use where there is no table at all.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { PlaceMove } from '@/predictions/parts/PlaceMove';
import { PredictionScoreBadge } from '@/predictions/parts/PredictionScoreBadge';
import { Score } from '@/predictions/parts/Score';
import type { GroupPredictionRow } from '@/predictions/state/records';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B, P } from '@/ui/text/textStyles';
import { SimplePredictionLine } from '../parts/SimplePredictionLine';

/**
 * A username may be undefined, null or empty here. `PredictionList` filters such rows out before
 * drawing.
 */
type Row = Omit<GroupPredictionRow, 'username'> & { username?: string | null; correct: number };

/**
 * Metro resolves `require` at build time, so the path has to stay a literal string.
 */
const CHECK = require('@/assets/img/groups/check.png');
/**
 * At least 14, even where `rel(16)` comes out smaller.
 */
const TEXT = Math.max(14, rel(16));

/**
 * The bars use their height as React key, so the three heights must differ. An empty text is
 * turned into false first, because React Native can't draw a bare string in a View.
 */
export function EmptyPodium({ headline, text }: { headline: string; text?: string }) {
  return (
    <View style={[styles.list, styles.empty]}>
      <RenderIcon name="star" size={35} color={baseColors.orange} />
      <View style={styles.podium}>
        {[24, 39, 21].map((height) => (
          <View key={height} style={[styles.step, { height: rel(height) }]} />
        ))}
      </View>
      <B style={styles.text}>{headline}</B>
      {!!text && <P>{text}</P>}
    </View>
  );
}

function Standing({
  row,
  place,
  showsCorrect,
}: {
  row: Row;
  place: number;
  showsCorrect: boolean;
}) {
  // The defaults apply to undefined, not to null: a row without `diff` counts as 0, and one
  // without `score` passes 0 points on. The upward style needs a `diff` above 0.
  const { diff = 0, badge, username, correct, score = 0 } = row;
  return (
    <>
      <View style={styles.place}>
        <B style={styles.text}>{place}</B>
        <PlaceMove diff={diff} style={[styles.move, diff > 0 ? styles.up : styles.down]} />
      </View>
      <View style={styles.divider} />
      <PredictionScoreBadge badge={badge} style={styles.badge} />
      <B numberOfLines={1} style={[styles.text, styles.name]}>
        {username}
      </B>
      <Score correct={showsCorrect ? correct : undefined} points={score} size={15} check={CHECK} />
    </>
  );
}

interface Props {
  rows: Row[];
  /**
   * The competition: a press on a row shows the member's prediction for it. Missing in the table of
   * the whole season.
   */
  cid?: number;
  /** Whether this slide is the current one. */
  isFocused: boolean;
}

export function PredictionList({ rows, cid, isFocused }: Props) {
  const t = useTexts('group.start');
  const ownId = useAppSelector(({ user }) => user.currentUserId);
  // There is one id, so opening another row closes the first. The state belongs to this list and
  // is gone once its slide is unmounted.
  const [opened, open] = useState<string>();
  const named = rows.filter(({ username }) => username);
  // This comes before the focus check, so a slide without named rows keeps its podium while it
  // slides out. An empty `rows` ends here too.
  if (!named.length) {
    return <EmptyPodium headline={t('prediction_no_friends', 'Inga vänner har tippat än!')} />;
  }
  // A slide on its way out drops its rows at once, while `EndlessSlides` still moves its title.
  // The hooks stand above both early returns, since React needs them in the same order at each
  // render.
  if (!isFocused) return null;

  return (
    <View style={styles.list}>
      {named.map((row, index) => {
        // Only the Pressable sets `opened`, and it is drawn just when `cid` is given, so the
        // season's rows have nothing to unfold them. A press on the open row sets undefined and
        // closes it.
        const isOpen = row.userId === opened;
        // React Native ignores false in a style array, so other members' rows keep the white of
        // the card.
        const look = [styles.row, row.userId === ownId && styles.own];
        return (
          <View key={row.userId} style={styles.card}>
            {cid === undefined ? (
              <View testID="standing" style={look}>
                <Standing row={row} place={rows.indexOf(row) + 1} showsCorrect={false} />
              </View>
            ) : (
              <Pressable
                testID="standing"
                role="button"
                aria-expanded={isOpen}
                onPress={() => open(isOpen ? undefined : row.userId)}
                style={look}
              >
                <Standing row={row} place={index + 1} showsCorrect />
              </Pressable>
            )}
            {isOpen && (
              <View style={styles.panel}>
                <SimplePredictionLine cid={cid} prediction={row} />
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
}

/**
 * The arrows are made of borders: transparent ones of 5 at the sides and a coloured one of 6. A
 * coloured bottom border points up, a coloured top border points down. `card` hides its overflow
 * so that the row's background follows the rounded corners.
 */
const styles = StyleSheet.create({
  list: { gap: 2, marginHorizontal: rel(16) },
  empty: {
    alignItems: 'center',
    gap: 6,
    marginTop: 6,
    padding: rel(20),
    borderRadius: rel(20),
    backgroundColor: 'white',
  },
  podium: { flexDirection: 'row', alignItems: 'flex-end', gap: 2, marginBottom: 6 },
  step: { width: rel(30), backgroundColor: baseColors.lightgray },
  card: { overflow: 'hidden', borderRadius: 12, backgroundColor: 'white' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(10),
    minHeight: 44,
    paddingRight: rel(14),
  },
  own: { backgroundColor: '#D3F7B7' },
  place: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    marginLeft: rel(8),
  },
  move: {
    position: 'absolute',
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderColor: 'transparent',
  },
  up: { top: 5, borderBottomWidth: 6, borderBottomColor: baseColors.lightgreen },
  down: { bottom: 5, borderTopWidth: 6, borderTopColor: baseColors.lightred },
  divider: { width: 1, height: 24, backgroundColor: baseColors.lightgray },
  badge: { width: 22, height: 22 },
  text: { fontSize: TEXT, color: baseColors.black },
  name: { flex: 1 },
  panel: { paddingTop: rel(14), paddingBottom: rel(8) },
});
