/*
 * Shows a group's prediction results as a row of slides: the season's leaderboard first, then the
 * competitions that have a table. A hook asks for the table and reads it from the store, so the
 * block rerenders when the answer arrives there. Until the table has a key, an empty podium is
 * drawn instead of the slides. The rows also decide whether achievements are checked.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { askOutsideRush } from '@/core/contest/askOutsideRush';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { makeGetGroupPredictionTable } from '@/predictions/state/tables';
import { checkForAchievements } from '@/rewards/state/achievements';
import { H2 } from '@/ui/text/textStyles';
import { getGroupPredictionsTable } from '../state/groupActions';
import { isJoined, type Membership } from '../state/membership';
import { EndlessSlides } from './EndlessSlides';
import { EmptyPodium, PredictionList } from './PredictionList';
import { useIds } from './useIds';

const ENOUGH_FOR_TROPHY = 4;

/** The table that compares the members' predictions. */
function useTable({ groupId, members }: Membership) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('friends');
  // Asks for joined members only. The array is a dependency of the effect below, so a new one can
  // start a new request.
  const userIds = useIds(members?.filter(isJoined));
  const results = useAppSelector(({ app }) => app.state.current.predictionResults);
  // React calls the factory once, at mount, so this component keeps a selector of its own across
  // renders.
  const [tableOf] = useState(makeGetGroupPredictionTable);
  const table = useAppSelector((state) => tableOf(state, groupId));
  // An effect event sees the current table without making it a dependency. Otherwise the arriving
  // table would run the effect again and ask anew.
  const ask = useEffectEvent(() =>
    askOutsideRush(
      () => dispatch(getGroupPredictionsTable(groupId, userIds)).catch(() => {}),
      !table,
    ),
  );
  // Without ids nothing is asked. What `askOutsideRush` returns becomes the effect's cleanup.
  useEffect(() => (userIds.length ? ask() : undefined), [groupId, userIds, results, reconnections]);
  return table;
}

/** Compares the members' predictions, for the season and for each competition. */
export function PredCompetition({ group }: { group: Membership }) {
  const t = useTexts('group.start');
  const dispatch = useDispatch();
  const table = useTable(group) ?? {};
  const competitions = useAppSelector(({ lineup }) => lineup.competitions);

  // A missing `predictionsAvailable` lets a competition through, 0 hides it. The sort works on the
  // new array from `map`, so the store's order is untouched.
  const scored = competitions
    .filter(
      ({ competition_id: id, predictionsAvailable }) => table[id] && predictionsAvailable !== 0,
    )
    .map(({ competition_id: cid, name }) => ({ cid, title: name, rows: table[cid] }))
    .sort((one, other) => one.cid - other.cid);
  const title = table.leaderboard ? t('prediction_leaderboard', 'Leaderboard') : '';
  // The leaderboard slide has no `cid`, so its rows can't be pressed. It is there even without a
  // leaderboard, with an empty title and no rows.
  const slides = [{ cid: undefined, title, rows: table.leaderboard ?? [] }, ...scored];

  // Three rows in a competition aren't enough, four are. The leaderboard's rows don't count. As a
  // boolean, it runs the effect when it turns true, not at each new table.
  const earnsTrophy = scored.some((slide) => slide.rows.length >= ENOUGH_FOR_TROPHY);
  useEffect(() => {
    if (earnsTrophy) void dispatch(checkForAchievements({}, 'group_4_predictions_made'));
  }, [dispatch, earnsTrophy]);

  return (
    <View testID="prediction-table" style={styles.block}>
      <H2 role="heading">{t('prediction_header', 'Tippningsresultat')}</H2>
      {Object.keys(table).length ? (
        <EndlessSlides
          titles={slides.map((slide) => slide.title)}
          draw={(index, isCurrent) => <PredictionList {...slides[index]} isFocused={isCurrent} />}
        />
      ) : (
        <EmptyPodium
          headline={t('prediction_header_sub', 'Spännande!')}
          text={`${t('prediction_header_sub_desc', 'Alla gruppdeltagares resultat\nkommer snart synas här')}.`}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 6 } });
