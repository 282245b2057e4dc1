/*
 * Shows the feed's heading with a button that opens a panel of programmes to tick. While the panel
 * is open, the ticks live in local state, and the feed keeps using the stored filter. Pressing the
 * button again saves the ticks through a thunk and closes the panel. Both the panel and the thunk
 * compare with the full list of codes, so that "everything" can be stored as an empty filter.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { updateFeedFilter } from '@/backend/user/userEvents';
import { rel } from '@/core/deviceMetrics';
import type { Thunk } from '@/core/store/actions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { looks, RULE } from '../parts/looks';
import { blankFilter, feedFilter } from '../state/selectors';

/** If all programmes are chosen, no filter is stored, so that future programmes are included. */
const saveFilter =
  (chosen: string[]): Thunk<void> =>
  (dispatch, getState) => {
    // With programmes a, b and c, the choice c, a, b is stored as [], because order doesn't matter
    // to the test, while a, b is stored as it stands. The full list is read from the store when
    // saving, so a programme that has arrived since the panel was opened counts as not chosen.
    const isAll = blankFilter(getState()).every((code) => chosen.includes(code));
    dispatch(updateFeedFilter({ user: currentUser(getState()), filter: isAll ? [] : chosen }));
  };

/** The feed's heading, and the choice of programmes. */
export function FilterMenu() {
  const t = useTexts('startpage.feed_header');
  const dispatch = useDispatch();
  const programs = useAppSelector(({ app }) => app.programs);
  const all = useAppSelector(blankFilter);
  // The ticks start from this value each time the panel opens. Later changes to it don't reach an
  // open panel.
  const stored = useAppSelector(feedFilter);
  /** null while the panel is closed. */
  const [chosen, choose] = useState<string[] | null>(null);

  // The same button does both jobs, and `chosen` tells which. An empty array is truthy, so a panel
  // with no ticks still counts as open.
  function openOrSave() {
    if (chosen) dispatch(saveFilter(chosen));
    // Codes without a programme are dropped on opening. Such a code would have no checkbox to
    // untick, and would keep the list from ever becoming empty in `toggle`.
    choose(chosen ? null : stored.filter((code) => all.includes(code)));
  }
  function toggle(from: string[], code: string) {
    // Both branches build a new array. Changing `from` itself would alter React's state in place,
    // and the panel wouldn't be redrawn.
    const next = from.includes(code) ? from.filter((one) => one !== code) : [...from, code];
    // Unticking the last programme ticks them all: with a and b to choose from and only a ticked,
    // a press on a gives [], and so a, b. An empty choice would otherwise look like no programmes
    // but be stored as no filter.
    choose(next.length ? next : all);
  }

  return (
    <View style={styles.menu}>
      <View style={styles.bar}>
        <B role="heading" style={styles.heading}>
          {t('header', 'Kvintoflödet')}
        </B>
        <Pressable
          role="button"
          aria-expanded={!!chosen}
          hitSlop={6}
          onPress={openOrSave}
          style={[styles.pill, chosen && styles.done]}
        >
          <B white={!!chosen} style={styles.label}>
            {chosen ? t('btn_done', 'Klar') : t('btn_filter', 'Filter')}
          </B>
        </Pressable>
      </View>
      {!chosen && <View style={styles.rule} />}
      {chosen && (
        <B semi style={looks.body}>
          {t('sort_info', 'Sortera i ditt flöde')}
        </B>
      )}
      {chosen && (
        <View style={styles.programmes}>
          {programs.map(({ short, name }) => {
            // Ticks are matched by `short`, the same code that `toggle` adds and removes. The name
            // is just for show.
            const isChosen = chosen.includes(short);
            return (
              <Pressable
                key={short}
                role="checkbox"
                aria-checked={isChosen}
                onPress={() => toggle(chosen, short)}
                style={[styles.programme, isChosen && styles.chosen]}
              >
                <View style={[styles.box, !isChosen && styles.unticked]}>
                  {isChosen && <RenderIcon name="check" size={22} color={baseColors.pink} />}
                </View>
                <B semi style={styles.label}>
                  {name}
                </B>
              </Pressable>
            );
          })}
        </View>
      )}
    </View>
  );
}

/**
 * Some radii are half of a height: 17 for the pill of 34 gives round ends, and 11 for the box of
 * 22 gives a circle. They must change together.
 */
const styles = StyleSheet.create({
  menu: {
    gap: 12,
    paddingHorizontal: rel(20),
    paddingTop: rel(14),
    paddingBottom: 8,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: 'white',
  },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { color: baseColors.black, fontSize: rel(24) },
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 76,
    height: 34,
    borderRadius: 17,
    backgroundColor: '#F0F1F5',
  },
  done: { backgroundColor: baseColors.black },
  label: { color: baseColors.black, fontSize: 14 },
  rule: { height: 1, backgroundColor: RULE },
  programmes: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingBottom: 4 },
  programme: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: RULE,
    borderRadius: 12,
  },
  chosen: { borderColor: '#FFA6D6', backgroundColor: '#FFF5FA' },
  box: { alignItems: 'center', justifyContent: 'center', width: 22, height: 22 },
  unticked: { borderWidth: 1, borderColor: baseColors.gray, borderRadius: 11 },
});
