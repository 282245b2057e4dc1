/*
 * A button with a globe that opens a panel of the languages in the store. A press on a row sets
 * the date locale, dispatches the choice and closes the panel. The marked row follows `lng` from
 * the store, not the press itself. The panel measures itself once it is laid out, and that height
 * decides how far up it moves.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { setDateLocale } from '@/core/calendar';
import { rel } from '@/core/deviceMetrics';
import { selectedLng } from '@/backend/locale';
import type { LanguageEntry } from '@/core/texts/localeSlice';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { baseColors } from '../colorStyles';
import { Pressable } from '../controls/Pressable';
import { useTouchOutside } from '../controls/touches';
import { Image } from '../pictures/Image';
import { RenderIcon } from '../pictures/RenderIcon';
import { P } from '../text/textStyles';

const globe = require('@/assets/img/signin/globe.png');
const blackGlobe = require('@/assets/img/signin/globe_black.png');

export function LocaleSelector({ black = false }: { black?: boolean }) {
  const dispatch = useDispatch();
  const t = useTexts('login.splashscreen');
  const { lng, langs } = useAppSelector(({ locale }) => locale);
  const hasFailed = useAppSelector(({ life }) => life.langInitialized === -1);
  const [isOpen, setOpen] = useState(false);
  // Stays 0 until the panel has been laid out for the first time. It outlives the closing of the
  // panel, so later openings start at the right place.
  const [offset, setOffset] = useState(0);
  const control = useRef<View>(null);
  const current = useRef<View>(null);
  // `control` wraps both the button and the panel, so a touch on a row doesn't count as outside.
  useTouchOutside(control, isOpen, () => setOpen(false));
  // In a browser, the focus follows: the open panel covers the button.
  useEffect(() => {
    // The rows exist by the time this effect runs, so the ref is filled. If no entry matches
    // `lng`, it stays null and the focus doesn't move.
    if (isOpen) current.current?.focus();
  }, [isOpen]);

  // The panel lies above the button, and overlaps it by two thirds of a row.
  const place = ({ nativeEvent }: LayoutChangeEvent) => {
    // With four rows of 34, the height is 136 and one row is 136 / 4 = 34. The offset is then 136
    // - 34 / 1.5, about 113, so some 23 of the panel reach below the top of the button.
    const { height } = nativeEvent.layout;
    setOffset(height - height / langs.length / 1.5);
  };
  const choose = ({ locale, short }: LanguageEntry) => {
    setDateLocale(short);
    // Nothing waits for the result, so the panel closes at once.
    void dispatch(selectedLng(locale));
    setOpen(false);
  };

  // This return must stay below the hooks, because React needs the same hooks in the same order at
  // each render.
  if (hasFailed) return null;
  const color = black ? 'black' : 'white';
  return (
    <View ref={control} style={styles.control}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.button}
      >
        <Image source={black ? blackGlobe : globe} style={styles.globe} />
        <P style={[styles.label, { color }]}>{t('btn_language', 'Språk')}</P>
        <RenderIcon name="arrow-down" size={rel(6)} color={color} />
      </Pressable>
      {isOpen && (
        <View role="radiogroup" onLayout={place} style={[styles.panel, { top: -offset }]}>
          {langs.map((entry) => (
            <Pressable
              key={entry.locale}
              ref={entry.locale === lng ? current : undefined}
              role="radio"
              aria-checked={entry.locale === lng}
              onPress={() => choose(entry)}
              style={[styles.row, entry.locale === lng && styles.current]}
            >
              <Image source={entry.iconUrl} style={styles.flag} />
              <P style={styles.name}>{entry.name}</P>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * `place` divides the panel's height by the number of languages, so all rows need the same height
 * and the panel no padding. The `zIndex` lifts the open panel above siblings that are drawn later.
 */
const styles = StyleSheet.create({
  control: { alignSelf: 'center', zIndex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(8),
  },
  globe: { width: rel(24), height: rel(24) },
  label: { fontSize: rel(20), lineHeight: rel(24) },
  panel: {
    position: 'absolute',
    alignSelf: 'center',
    borderRadius: rel(12),
    overflow: 'hidden',
    backgroundColor: baseColors.lightgray,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(12),
    height: rel(34),
    paddingHorizontal: rel(12),
  },
  current: { backgroundColor: 'white' },
  flag: { width: rel(40), height: rel(25) },
  name: { fontSize: rel(21), lineHeight: rel(24), color: baseColors.darkgray },
});
