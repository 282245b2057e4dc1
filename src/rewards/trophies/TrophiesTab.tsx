/*
 * Shows one user's trophies as a shelf of current ones, followed by earlier seasons that fold open
 * one at a time. Effects ask for the data, while selectors read what the store holds at the
 * moment, so the tab can be drawn before an answer arrives. `trophyShelves` turns the stored
 * categories and check-ins into shelves, and `TrophyGrid` draws them.
 */
import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { navigationHeight, rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { personOf } from '@/friends/state/selectors';
import { getUserHistory } from '@/predictions/state/fetchPredictions';
import type { ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { getFriendAchievements, getUserAchievements } from '../state/achievements';
import { TrophyGrid } from './TrophyGrid';
import { trophyShelves } from './trophyShelves';

interface Props {
  /** Whose trophies. By default those of the signed-in viewer. */
  userId?: string;
  colors: ProfileColors;
}

/** The tab of a profile with its owner's trophies. They are loaded each time the tab opens. */
export function TrophiesTab({ userId, colors }: Props) {
  const t = useTexts('profile.trophies');
  const dispatch = useDispatch();
  // Stays undefined while the store has no such person. The trophies are requested once an id is
  // there, because `owner` is a dependency of the effect below.
  const owner = useAppSelector((state) => personOf(state, userId)?.userId);
  const isOwn = useAppSelector(({ user }) => user.currentUserId === owner);
  // Undefined until achievements for this owner are in the store. `trophyShelves` then falls back
  // to an empty list, so that the first heading shows with no trophies and without the line above
  // it.
  const categories = useAppSelector(({ trophies }) => trophies.users[owner ?? '']?.achievements);
  const checkIns = useAppSelector(({ trophies }) => trophies.external.qr_unlocks);
  // Filtering and sorting build new arrays, so they are repeated only when one of the two inputs
  // changes, and not when a season is opened or closed.
  const { current, earlier } = useMemo(
    () => trophyShelves(categories, checkIns),
    [categories, checkIns],
  );
  // A place in `earlier`, not an id. The first earlier season starts open, and null means that all
  // are closed. Since there is one number, opening place 2 closes place 0.
  const [open, setOpen] = useState<number | null>(0);

  const trophyReloads = useReconnections('palvo');
  // The reconnection value isn't read inside, but as a dependency it repeats the request whenever
  // it changes. Without it, the trophies would stay as they were before the connection was lost.
  useEffect(() => {
    if (!owner) return;
    void dispatch(isOwn ? getUserAchievements() : getFriendAchievements({ userId: owner }));
  }, [dispatch, owner, isOwn, trophyReloads]);
  const historyReloads = useReconnections('prediction');
  // The history is requested for the viewer's own tab only. It follows a reconnection value of its
  // own, so a change of the other one doesn't repeat this request.
  useEffect(() => {
    if (isOwn) void dispatch(getUserHistory());
  }, [dispatch, isOwn, historyReloads]);

  const text = { color: colors.tx };
  const light = { backgroundColor: colors.light };
  return (
    <ScrollView
      tabIndex={0}
      style={{ backgroundColor: colors.main }}
      contentContainerStyle={styles.page}
    >
      {current.length > 0 && <View style={[styles.line, light]} />}
      <B role="heading" style={[styles.heading, text]}>
        {t('this_year', 'Aktuella troféer')}
      </B>
      <TrophyGrid trophies={current} color={colors.tx} />
      {earlier.length > 0 && (
        <B role="heading" style={[styles.heading, text]}>
          {t('oldies', 'Gamla godingar')}
        </B>
      )}
      {earlier.map(({ name, trophies }, place) => (
        <View key={place} role="group" aria-label={name}>
          <Pressable
            role="button"
            aria-expanded={place === open}
            onPress={() => setOpen(place === open ? null : place)}
            style={styles.season}
          >
            <B semi style={[styles.name, text]}>
              {name}
            </B>
            <View style={[styles.tab, light]}>
              <RenderIcon
                name={place === open ? 'arrow-up' : 'arrow-down'}
                size={rel(16)}
                color={colors.dv}
              />
            </View>
          </Pressable>
          <View style={[styles.line, light]} />
          {place === open && (
            <View style={[styles.shelf, light]}>
              <TrophyGrid trophies={trophies} color={colors.tx} />
            </View>
          )}
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * In `tab`, 30 is the height, the radius of both upper corners and half the width of 60. This
 * gives a half disc that stands on the line below the season's name.
 */
const styles = StyleSheet.create({
  page: { paddingBottom: navigationHeight + rel(40) },
  line: { height: 2 },
  heading: { marginTop: rel(22), marginBottom: rel(8), fontSize: rel(22), textAlign: 'center' },
  season: { height: 52, justifyContent: 'center' },
  name: { fontSize: rel(18), textAlign: 'center' },
  tab: {
    position: 'absolute',
    right: rel(20),
    bottom: 0,
    width: 60,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 6,
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
  },
  shelf: { paddingVertical: rel(12) },
});
