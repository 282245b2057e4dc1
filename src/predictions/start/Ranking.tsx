import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { height, rel } from '@/core/deviceMetrics';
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
      draw={(type, isCurrent) => (
        <View style={styles.list}>
          <ListItem type={type} name={names[type]} gotFocus={isCurrent} />
        </View>
      )}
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
  // A list may be short, or still load. If the page became much shorter with it, the page would
  // scroll, and a second tap on an arrow would hit something else. In a higher room, somebody who
  // swipes here from the end of a long list would see only empty space. A low phone shows less of
  // the lists, because the top of the page has the same height everywhere.
  list: { minHeight: Math.min(0.55 * height, height - 400) },
});
