/*
 * Lays out the menu's choices as a block of picture tiles, two plain rows and the user's own row.
 * It changes no screen itself: a press calls one of the callbacks from the props, except on the
 * live TV tile, which dispatches an action to the store. State from the store decides whether the
 * TV and prediction tiles can be pressed, and the current path decides where the prediction tile
 * leads. A tile that can't be used stays in its place, disabled, so the others don't move.
 */
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { openLiveTv } from '@/livetv/state/openLiveTv';
import { useUnlessMinor } from '@/signin/parts/useUnlessMinor';
import { baseColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';
import { P } from '@/ui/text/textStyles';
import { hasStartOrder } from '../hasStartOrder';
import { MoreNavigationItem } from './MoreNavigationItem';
import { ProfileRow } from './ProfileRow';

interface Props {
  pathname: string;
  /**
   * Opens the path once the menu has closed. If the viewer needs a guardian's approval for the
   * path, this asks for the approval instead.
   */
  go: (path: string) => void;
  /**
   * Serves the settings and FAQ rows. The tiles that lead to a path and the profile row use `go`
   * instead, with its wait and its question to a guardian.
   */
  goAtOnce: (path: string) => void;
}

interface RowProps {
  picture: number;
  label: string;
  onPress: () => void;
}

/**
 * The touchable wraps both picture and text, so a press on either of them, or between them,
 * counts.
 */
function Row({ picture, label, onPress }: RowProps) {
  return (
    <RenderTouchable role="button" onPress={onPress} style={styles.row}>
      <Picture source={picture} style={styles.rowPicture} />
      <P style={styles.rowText}>{label}</P>
    </RenderTouchable>
  );
}

/** The menu for everything that has no button in the bar. */
export function MoreNavigation({ pathname, go, goAtOnce }: Props) {
  const t = useTexts('menu.main');
  const dispatch = useDispatch();
  // Live TV has no path to give to `go`, so its tile passes the dispatch through this function
  // instead.
  const unlessMinor = useUnlessMinor();
  // A value that is still undefined compares as false, so the tile stays disabled until the store
  // holds a number above 0.
  const hasLiveTv = useAppSelector(({ app }) => app.daveviRu > 0);
  // Both conditions must hold. With the flag set but no start order in the lineup, the tile stays
  // disabled.
  const canPredict = useAppSelector(
    ({ app, lineup }) => !!app.predictionsActive && hasStartOrder({ lineup }),
  );
  // The tile never leads to the path the viewer is already on: from `/prediction/start` it goes to
  // `/prediction`, and from any other path, `/prediction` included, to `/prediction/start`.
  const predictions = pathname === '/prediction/start' ? '/prediction' : '/prediction/start';

  return (
    <View style={styles.menu}>
      <View style={styles.tiles}>
        <MoreNavigationItem
          pic={require('../../assets/img/menu/cards.png')}
          label={t('cards', 'samlarkort')}
          onClick={() => go('/rezeduzi')}
        />
        <MoreNavigationItem
          pic={require('../../assets/img/menu/tv.png')}
          disPic={require('../../assets/img/menu/tv_disabled.png')}
          label={t('tv', 'kvinto-tv')}
          disabled={!hasLiveTv}
          onClick={() => unlessMinor(() => dispatch(openLiveTv()))}
        />
        <MoreNavigationItem
          pic={require('../../assets/img/menu/quiz.png')}
          label={t('quiz', 'Kvinto quiz')}
          onClick={() => go('/quiz')}
        />
        <MoreNavigationItem
          pic={require('../../assets/img/menu/prediction.png')}
          disPic={require('../../assets/img/menu/prediction_disabled.png')}
          label={t('prediction', 'tippa')}
          disabled={!canPredict}
          onClick={() => go(predictions)}
        />
      </View>
      <View style={styles.divider} />
      <Row
        picture={require('../../assets/img/menu/settings.png')}
        label={t('settings', 'Mina inställningar')}
        onPress={() => goAtOnce('/account/profile_select')}
      />
      <Row
        picture={require('../../assets/img/menu/faq.png')}
        label={t('faq', 'FAQ')}
        onPress={() => goAtOnce('/faq')}
      />
      <View style={styles.divider} />
      <ProfileRow onPress={() => go('/account')} />
    </View>
  );
}

/**
 * The divider is rel(40) narrower than the screen, and its side margins of rel(20) each make up
 * the difference. Change the two together, or the line no longer sits in the middle.
 */
const styles = StyleSheet.create({
  menu: { paddingTop: rel(24), paddingBottom: rel(34) },
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: rel(10),
    rowGap: rel(36),
  },
  divider: {
    width: width - rel(40),
    height: 1,
    marginVertical: rel(20),
    marginHorizontal: rel(20),
    backgroundColor: baseColors.lightgray,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(14),
    paddingVertical: rel(8),
    paddingHorizontal: rel(30),
  },
  rowPicture: { width: rel(24), height: rel(24) },
  rowText: { fontSize: rel(21), lineHeight: rel(28) },
});
