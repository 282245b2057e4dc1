/*
 * Collects samples of colours, code and language fields, the heart, badges and a timer. Most are
 * drawn straight from constants. Where a sample must change over time or by a choice, a small
 * component holds the state, because `draw` itself can't have any.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { VIEWER_GROUPS } from '@/core/contest/rules';
import { CodeInput } from '../fields/CodeInput';
import { LocaleSelector } from '../fields/LocaleSelector';
import { AttentionBadge } from '../status/AttentionBadge';
import { baseColors, quizColors, themes } from '../colorStyles';
import { HeartAnim } from '../heart/HeartAnim';
import { H2, H4, P } from '../text/textStyles';
import { Theme } from '../theme/Theme';
import { useInterval } from '../useInterval';
import { called } from './calls';
import { Case } from './Case';
import type { Piece } from './Piece';

/**
 * Puts the value below the name, so a colour can be looked up by eye. The names serve as keys.
 */
const swatches = (colors: Record<string, string>) =>
  Object.entries(colors).map(([name, color]) => (
    <Case key={name} name={`${name}\n${color}`}>
      <View style={[styles.swatch, { backgroundColor: color }]} />
    </Case>
  ));

/**
 * The groups of the contest rules as options, with the number as value and its text as title.
 */
const groups = VIEWER_GROUPS.map((value) => ({
  value,
  key: `jury_${value}`,
  title: `${value}`,
}));

/**
 * One heart stays mounted while its group changes, which shows the change from one group to
 * another. The samples of `HeartAnim.jury` each keep their group instead.
 */
function ChangingHeart() {
  const [jury, setJury] = useState(3);
  return (
    <View style={styles.heart}>
      <HeartAnim jury={jury} />
      <View>
        <Theme.ButtonGroup
          options={groups}
          value={jury}
          onSelected={setJury}
          containerStyle={styles.wrap}
        />
      </View>
    </View>
  );
}

function Clock() {
  const [count, setCount] = useState(0);
  const [isRunning, setRunning] = useState(true);
  // The switch replaces the delay with null. The count lives in the state, so it goes on from
  // where it was when the switch is turned on again.
  useInterval(() => setCount(count + 1), isRunning ? 1000 : null);
  return (
    <View style={styles.clock}>
      <H2>{count}</H2>
      <Theme.Switch aria-label="Går" value={isRunning} onValueChange={setRunning} />
    </View>
  );
}

export const loosePieces: Piece[] = [
  { name: 'baseColors', draw: () => swatches(baseColors) },
  { name: 'quizColors', draw: () => swatches(quizColors) },
  {
    name: 'themes',
    // The defaults cover themes that lack a name, an age or heart colours; without the empty list,
    // the spread would throw. The index is the key of a shade because two shades of a theme may
    // have the same colour.
    draw: () =>
      Object.entries(themes).map(([jury, { main, light, heart = [], name = 'Utan', age = '' }]) => (
        <Case key={jury} name={`${jury} ${name}\n${age}`}>
          <View style={styles.row}>
            {[main, light, ...heart].map((color, index) => (
              <View key={index} style={[styles.shade, { backgroundColor: color }]} />
            ))}
          </View>
        </Case>
      )),
  },
  {
    name: 'CodeInput',
    // The quotation marks make an emptied code visible in the bar, as `""`. The second case sets
    // `showErr` from the start, so the error look needs no typing.
    draw: () => (
      <>
        <Case name="Sex siffror">
          <CodeInput nr={6} aria-label="Kod" onChange={(code) => called(`"${code}"`)} />
        </Case>
        <Case name="Fel">
          <CodeInput nr={4} aria-label="Födelseår" showErr={['x']} />
        </Case>
      </>
    ),
  },
  { name: 'HeartAnim', isDark: true, draw: () => <ChangingHeart /> },
  {
    name: 'HeartAnim.jury',
    isDark: true,
    inGroups: true,
    // The default applies to undefined only, so the sample without a group draws the same heart as
    // group 0.
    draw: (jury = 0) => (
      <View style={styles.heart}>
        <HeartAnim jury={jury} />
      </View>
    ),
  },
  {
    name: 'AttentionBadge',
    // Covers zero, one digit, the largest number with two digits and the smallest with three.
    draw: () =>
      [0, 5, 99, 100].map((num) => (
        <View key={num} style={styles.badge}>
          <H4>{num}</H4>
          <AttentionBadge num={num} />
        </View>
      )),
  },
  { name: 'useInterval', draw: () => <Clock /> },
  {
    name: 'LocaleSelector',
    isDark: true,
    draw: () => (
      <View style={styles.languages}>
        <LocaleSelector />
      </View>
    ),
  },
  {
    name: 'LocaleSelector.black',
    // The text below the selector shows how it lies in relation to what follows on the page.
    draw: () => (
      <View style={styles.languages}>
        <LocaleSelector black />
        <P>Under väljaren</P>
      </View>
    ),
  },
];

/**
 * The heart's box has a fixed height and a width that may shrink, so it fits a narrow screen.
 */
const styles = StyleSheet.create({
  swatch: { width: 76, height: 48, borderRadius: 8 },
  row: { flexDirection: 'row', borderRadius: 8, overflow: 'hidden' },
  shade: { width: 24, height: 48 },
  heart: { width: 366, maxWidth: '100%', height: 440 },
  wrap: { flexWrap: 'wrap' },
  clock: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { padding: 12, marginRight: 16, borderRadius: 8, backgroundColor: baseColors.lightgray },
  languages: { width: '100%', paddingTop: 110 },
});
