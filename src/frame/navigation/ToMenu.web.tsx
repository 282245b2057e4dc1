/*
 * Draws a link that keyboard users reach by moving the focus to it, and that hands the focus on to
 * the bar. It stays mounted while unseen, because an element that isn't there could never receive
 * the focus that reveals it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { useHasBar } from './useHasBar';

/** Leads past a long page to its bar. Shows only while it has the focus. */
export function ToMenu() {
  const t = useTexts('menu.main');
  const [isFocused, setFocused] = useState(false);
  if (!useHasBar()) return null;
  // A press focuses the first button inside a `nav` element, or does nothing if there is none.
  // When the focus moves there, the link's own blur hides it again.
  return (
    <Pressable
      role="link"
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
      onPress={() => document.querySelector<HTMLElement>('nav button')?.focus()}
      style={[styles.link, !isFocused && styles.unseen]}
    >
      <B style={styles.text}>{t('to_menu', 'Till menyn')}</B>
    </Pressable>
  );
}

/**
 * `unseen` also switches off pointer events, so the invisible link can't catch clicks meant for
 * what lies beneath it.
 */
const styles = StyleSheet.create({
  link: {
    position: 'absolute',
    zIndex: 1,
    top: 8,
    alignSelf: 'center',
    paddingVertical: 10,
    paddingHorizontal: 20,
    borderRadius: 20,
    backgroundColor: 'white',
  },
  unseen: { opacity: 0, pointerEvents: 'none' },
  text: { color: baseColors.black },
});
