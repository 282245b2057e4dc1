import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { NavigationType, useNavigationType } from 'react-router';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { height, insets, rel } from '@/core/deviceMetrics';
import { screenNow } from '@/core/life/screenNow';
import { useLinkFollowed } from '@/core/navigation/followLink';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { unreadIn } from '@/groups/state/membership';
import { getUserAttentions } from '@/settings/state/getUserAttentions';
import { openMinorView } from '@/signin/parts/openMinorView';
import { Touchable } from '@/ui/controls/Touchable';
import { Picture } from '@/ui/pictures/Picture';
import { useTouchOutside } from '@/ui/controls/touches';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { Boundary } from '@/ui/status/Boundary';
import { Band } from './Band';
import { createGo } from './createGo';
import { GroupNavigation } from './GroupNavigation';
import { MoreNavigation } from './MoreNavigation';
import { NavigationItem } from './NavigationItem';
import type { RootState } from '@/core/store/RootState';
import { hasStartOrder } from '../hasStartOrder';
import { isClosed } from '../routes/pathRules';

/**
 * Whether the vote screen has something to show. A competition that isn't loaded yet counts as one
 * with voting.
 */
function canVote({ app, lineup }: Pick<RootState, 'app' | 'lineup'>): boolean {
  const { live, competitionNr } = app.state.current;
  if (!live || !hasStartOrder({ lineup }) || competitionNr === 0) return false;
  const current = lineup.competitions.find((one) => one.competition_id === competitionNr);
  return current?.appVoting !== 0;
}

const SLIDE = { stiffness: 300, damping: 100 };

const navigate = (path: string) => void getHistory().navigate?.(path);

/** The approval may take long. It opens the path only if the child is still on the same page. */
function askGuardian(path: string) {
  const screen = screenNow();
  globalStore.dispatch(openMinorView(() => screen.isOpen() && navigate(path)));
}

const way = createGo({
  navigate,
  isClosed: (path) => isClosed(viewerIsMinor(globalStore.getState()), path),
  askGuardian,
});

type Menu = 'groups' | 'more';

/**
 * The navigation bar, and below it a white panel for its menus. When a menu opens, both move up by
 * the height of the menu.
 */
export function Bar({ pathname }: { pathname: string }) {
  const t = useTexts('menu.main');
  const mayVote = useAppSelector(canVote);
  const unread = useAppSelector(({ group }) => unreadIn(group.groups));
  const { requests, groups } = useAppSelector(getUserAttentions);
  const [menu, setMenu] = useState<Menu | null>(null);
  const [place, setPlace] = useState(pathname);
  const isPop = useNavigationType() === NavigationType.Pop;
  const layer = useRef<View>(null);
  const lift = useSharedValue(0);
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: -lift.value }] }));
  // While no menu is open, the panel's upper end is visible behind the system's bar, and must be
  // white. So its grey shade appears only as the panel rises.
  const shading = useAnimatedStyle(() => ({ opacity: Math.min(1, lift.value / SHADE) }));

  if (place !== pathname) {
    setPlace(pathname);
    // While a menu is open, Back only closes it (`useTouchOutside`). But the browser's Forward
    // changes the page, so close the menu here.
    if (isPop) setMenu(null);
  }
  useEffect(() => way.cancel, []);
  useTouchOutside(layer, menu, () => setMenu(null));
  useLinkFollowed(() => {
    way.cancel();
    setMenu(null);
  });

  const closeMenu = () => {
    setMenu(null);
    return menu !== null;
  };
  const go = (path: string) => way.go(path, closeMenu);
  const goAtOnce = (path: string) => {
    closeMenu();
    navigate(path);
  };
  const toggle = (one: Menu) => () => setMenu(menu === one ? null : one);
  const followMenu = ({ nativeEvent }: LayoutChangeEvent) => {
    lift.set(withSpring(nativeEvent.layout.height, SLIDE));
  };

  return (
    <Animated.View pointerEvents="box-none" style={[styles.layer, lifted]}>
      <View ref={layer} role="navigation" style={styles.whole}>
        <Band />
        <View style={styles.row}>
          <NavigationItem
            icon="star"
            label={t('menu_item_1', 'BIDRAG')}
            onPress={() => goAtOnce('/gamestate')}
          />
          <NavigationItem
            icon="menu_heart"
            label={t('menu_item_2', 'RÖSTA')}
            disabled={!mayVote}
            onPress={() => go(pathname === '/vote' ? '/vote/start' : '/vote')}
          />
          <Touchable
            role="button"
            aria-label={t('centre', 'Center meny')}
            activeOpacity={0.8}
            onPress={() => !pathname.includes('feed') && go('/feed/init')}
            style={styles.center}
          >
            <Picture source={require('../../assets/img/logo.png')} style={styles.logo} />
          </Touchable>
          <NavigationItem
            icon="ppl"
            label={t('menu_item_3', 'GRUPPER')}
            count={unread}
            isOpen={menu === 'groups'}
            onPress={toggle('groups')}
          />
          <NavigationItem
            icon="more"
            label={t('menu_item_4', 'MER')}
            count={requests + groups}
            isOpen={menu === 'more'}
            onPress={toggle('more')}
          />
        </View>
        <View style={styles.panel}>
          <View style={styles.seam} />
          <View onLayout={followMenu}>
            <Boundary resetKey={menu}>
              {menu === 'groups' && <GroupNavigation onNavigate={go} />}
              {menu === 'more' && (
                <MoreNavigation pathname={pathname} go={go} goAtOnce={goAtOnce} />
              )}
            </Boundary>
          </View>
          <Animated.View style={[styles.shade, shading]}>
            <VerticalGradient color="#dadada" from={1} to={0} />
          </Animated.View>
        </View>
      </View>
    </Animated.View>
  );
}

const ROW = rel(95);
const SHADE = rel(20);

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    height,
    // The layer begins at the lower edge of the screen (`top`). Move it up, so that the row is just
    // above the system's bar. The white panel below the row then begins behind that bar.
    marginTop: -ROW - insets.bottom,
  },
  whole: { flex: 1, pointerEvents: 'box-none' },
  row: {
    flexDirection: 'row',
    height: ROW,
    paddingTop: rel(25),
    pointerEvents: 'box-none',
  },
  center: { flex: 1, alignItems: 'center' },
  logo: { width: rel(50), height: rel(50), marginTop: rel(17) - rel(25) },
  panel: { height, backgroundColor: 'white' },
  // Covers the line between the bar and the panel, where a phone would let the page show through.
  seam: { position: 'absolute', top: -1, width: '100%', height: 1, backgroundColor: 'white' },
  shade: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: SHADE,
    pointerEvents: 'none',
  },
});
