/*
 * Shows one competition at a time, with its name and arrows to its neighbours above the tabs. The
 * chosen id is held in local state as a string. It starts from the route's `cid`, and afterwards
 * both the arrows and an arriving link replace it. Everything drawn follows from looking that id
 * up in the store's list, so the list's order decides where the arrows lead.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { headRoom, rel } from '@/core/deviceMetrics';
import { leadUp } from '@/core/navigation/leadUp';
import { useLinkWhileOpen } from '@/core/navigation/useLinkWhileOpen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import type { Competition } from '@/lineup/state/seasonRecords';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { Arrow } from '@/ui/controls/Arrow';
import { TopTabs, type TopTab } from '@/ui/pages/TopTabs';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useJuryColors } from '@/ui/theme/useJury';
import { useFriendsResults } from '../parts/useResults';
import { FriendsCompetitionView } from './FriendsCompetitionView';
import { PredictionCompetitionView } from './PredictionCompetitionView';

/** One page for each competition of the season. A link that leads here can choose the page. */
export function PredictionView() {
  const t = useTexts('prediction.add');
  const competitions = useAppSelector(({ lineup }) => lineup.competitions);
  const { cid } = useParams();
  const [chosen, choose] = useState(cid);
  // `useState` reads `cid` only on the first render, so a link that arrives while the page is open
  // must set the choice again.
  useLinkWhileOpen(() => choose(cid));
  // The ids are numbers and the route gives text, hence `String`. An unknown or missing id gives
  // -1, which becomes 0, the first competition. With an empty list, `competition` is undefined,
  // and neither name nor tabs are drawn.
  const found = competitions.findIndex(({ competition_id }) => String(competition_id) === chosen);
  const index = Math.max(found, 0);
  const competition = competitions.at(index);

  useFriendsResults();

  // Draws nothing without a target. At index 0 the left target is `competitions[-1]`, which is
  // undefined, whereas `at(-1)` would wrap round to the last competition.
  const arrow = (to: 'left' | 'right', spoken: string, target?: Competition) =>
    target && (
      <Arrow
        to={to}
        aria-label={spoken}
        size={32}
        onPress={() => choose(String(target.competition_id))}
        style={styles.arrow}
      />
    );

  return (
    <View testID="predictions" style={styles.screen}>
      <View style={styles.header}>
        <Theme.CloseButton onClickClose={() => leadUp('/prediction/start')} />
        {competition && (
          <B extra role="heading" numberOfLines={2} style={styles.name}>
            {competition.name}
          </B>
        )}
        {arrow('left', t('previous', 'Föregående tävling'), competitions[index - 1])}
        {arrow('right', t('next', 'Nästa tävling'), competitions[index + 1])}
      </View>
      {competition && (
        <CompetitionTabs key={competition.competition_id} competition={competition} />
      )}
    </View>
  );
}

/**
 * The caller keys this by competition, so another competition mounts new tabs instead of keeping
 * the state of the previous ones.
 */
function CompetitionTabs({ competition }: { competition: Competition }) {
  const t = useTexts('prediction.add');
  const { main } = useJuryColors();
  const cid = competition.competition_id;
  const own: TopTab = {
    name: 'predict',
    label: t('menu_prediction', 'Tippa'),
    content: <PredictionCompetitionView cid={cid} />,
  };
  const friends: TopTab = {
    name: 'fpredict',
    label: t('menu_friends', 'Vänners tippningar'),
    content: <FriendsCompetitionView cid={cid} />,
  };
  return (
    <TopTabs color={main} tabs={competition.predictionsAvailable === 1 ? [own, friends] : [own]} />
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAGE_COLOR },
  header: { height: 140 + headRoom, justifyContent: 'flex-end', backgroundColor: 'white' },
  name: {
    marginHorizontal: 64,
    marginBottom: 20,
    fontSize: rel(32),
    lineHeight: 40,
    textAlign: 'center',
    color: baseColors.black,
  },
  arrow: { bottom: 0, height: 80 },
});
