/*
 * Lets the viewer answer yes or no by pressing a tick or a cross. The press lights the sign
 * through local state and passes the matching alternative to the caller through `setAnswer`. The
 * label below shows the words of the chosen alternative, or the instructions if there is no choice
 * or it has no words.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { G, Polygon, Svg } from 'react-native-svg';

import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { useWording } from '../useWording';
import type { BlockProps } from './BlockProps';
import { Label } from './Label';

/**
 * The tick for "yes", then the cross for "no". `step` is the answer's index in the service's list,
 * which begins with "no".
 */
const SIGNS = [
  {
    step: 1,
    width: 114,
    height: 97,
    lit: baseColors.lightgreen,
    outline: '0,56 18,38 40,60 95,0 114,18 41,97',
    facets: ['0,56 40,60 41,97', '40,60 114,18 41,97', '95,0 114,18 68,30'],
  },
  {
    step: 0,
    width: 94,
    height: 94,
    lit: baseColors.lightred,
    outline: '0,18 18,0 47,29 76,0 94,18 65,47 94,76 76,94 47,65 18,94 0,76 29,47',
    facets: [
      '0,18 47,47 29,47',
      '47,47 94,76 76,94 47,65',
      '94,18 65,47 47,47',
      '0,76 47,47 47,65 18,94',
    ],
  },
];

/**
 * The facets lie over the coloured outline as thin layers of black, in turn 9 and 18 percent
 * strong. They shade the white sign and the lit one alike, so a new colour needs no shades of its
 * own. Their points use the same coordinates as the outline.
 */
function Sign({ sign, isLit }: { sign: (typeof SIGNS)[number]; isLit: boolean }) {
  return (
    <Svg width={sign.width} height={sign.height}>
      <Polygon points={sign.outline} fill={isLit ? sign.lit : 'white'} />
      <G fill={baseColors.black}>
        {sign.facets.map((points, index) => (
          <Polygon key={points} points={points} fillOpacity={index % 2 ? 0.18 : 0.09} />
        ))}
      </G>
    </Svg>
  );
}

export function BoolBlock({ steps, setAnswer }: BlockProps) {
  const t = useTexts('survey.general');
  const wordsOf = useWording();
  // The index of the chosen alternative. "No" is 0, so compare with null: a plain truth test would
  // treat "no" as unanswered.
  const [chosen, setChosen] = useState<number | null>(null);
  const instructions = t('instructions', 'Ja eller nej');
  const choose = (step: number) => {
    setChosen(step);
    setAnswer(steps[step]);
  };
  // A sign appears only if the service sent an alternative at its index; with a single
  // alternative, only the cross is left. An alternative without words is read out as "Ja" or
  // "Nej", so the button still has a name.
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        {SIGNS.filter(({ step }) => steps[step]).map((sign) => (
          <Pressable
            key={sign.step}
            role="button"
            aria-label={wordsOf(steps[sign.step]) || (sign.step ? t('yes', 'Ja') : t('no', 'Nej'))}
            // Phones use the first of these two props, browsers the second.
            accessibilityState={{ selected: chosen === sign.step }}
            {...{ 'aria-pressed': chosen === sign.step }}
            onPress={() => choose(sign.step)}
          >
            <Sign sign={sign} isLit={chosen === sign.step} />
          </Pressable>
        ))}
      </View>
      <Label>{(chosen !== null && wordsOf(steps[chosen])) || instructions}</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  // As high as a block with a slider, so that the headings of all pages are at the same height.
  block: { paddingBottom: 44 },
  row: {
    width: '80%',
    height: 160,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
  },
});
