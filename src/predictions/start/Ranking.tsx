import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import { useKept } from '@/core/navigation/useKept';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { baseColors } from '@/ui/colorStyles';
import { Pager } from '@/ui/pages/Pager';
import { B } from '@/ui/text/textStyles';
import { scoredUpTo } from '../state/cardCompetitions';
import { BlankList, ListItem, type ListType } from './ListItem';

const EVERYBODYS: ListType[] = ['sweden', 'friends'];
const WITH_LOCAL: ListType[] = [...EVERYBODYS, 'county', 'city'];

/** The highscore lists, side by side. */
export function Ranking() {
  const t = useTexts('prediction.start_highscore');
  const isScored = useAppSelector(
    (state) => scoredUpTo(state) > 0 && state.results.results.length > 0,
  );
  const hasHome = useAppSelector(
    (state) => !!(currentUser(state)?.city && currentUser(state)?.county),
  );
  const pages = hasHome ? WITH_LOCAL : EVERYBODYS;
  const names = {
    sweden: t('sweden', 'Sverige'),
    friends: t('friends', 'Vänner'),
    county: t('county', 'Län'),
    city: t('municipality', 'Kommun'),
  };
  const [first, keepList] = useKept('highscoreList', 0);
  const onTurn = (page: number) => {
    keepList(page);
    screenReader.say(names[pages[page]]);
  };
  const title = (
    <B role="heading" style={styles.title}>
      {t('highscore', 'Topplista')}
    </B>
  );

  return isScored ? (
    <Pager
      title={title}
      pages={pages}
      first={first}
      onTurn={onTurn}
      draw={(type, isCurrent) => <ListItem type={type} name={names[type]} gotFocus={isCurrent} />}
    />
  ) : (
    <View style={styles.blank}>
      {title}
      <BlankList />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: rel(24), textAlign: 'center', color: baseColors.black },
  blank: { gap: 10, paddingTop: 10 },
});
