import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { Slider } from '@/ui/fields/Slider';
import { Picture } from '@/ui/pictures/Picture';
import { useJuryColors } from '@/ui/theme/useJury';
import { pileOf } from '../state/selectors';
import { Band } from './givingParts';

/**
 * `pile` counts only copies without a serial number. `amount` is at least 1 even if there are none,
 * because `CardShareView` also gives away single copies with a number.
 */
export function useAmount(cardId: string) {
  const pile = useAppSelector((state) => pileOf(state, cardId));
  const [chosen, choose] = useState(1);
  return { pile, amount: Math.max(1, Math.min(chosen, pile)), choose };
}

interface Props {
  cardId: string;
  type?: 'give' | 'remove';
  /** Called when the slider is released. While it is dragged, only this component is redrawn. */
  onSelectAmount: (amount: number) => void;
}

export function SelectAmount({ cardId, type = 'give', onSelectAmount }: Props) {
  const t = useTexts('cards');
  const { main } = useJuryColors();
  const { pile, amount, choose } = useAmount(cardId);
  if (pile < 1) return null;

  const key = amount > 1 ? 'header_multiple' : 'header';
  const values = { amount: `${amount}/${pile}` };
  const text =
    type === 'give'
      ? t(`give.${key}`, 'Ge bort [b]{{amount}}[/b] kort', values)
      : t(`recycle.${key}`, 'Ta bort [b]{{amount}}[/b] kort', values);

  return (
    <Band text={text} height={rel(150)}>
      <Slider
        min={1}
        max={pile}
        value={amount}
        label={t('general.amount', 'Antal kort')}
        onChange={choose}
        onRelease={onSelectAmount}
        thumb={thumb}
        style={styles.slider}
        inset={THUMB / 2}
        trackStyle={styles.track}
        fillColor={main}
      />
    </Band>
  );
}

const THUMB = rel(98);
/** How close to each end of the track the middle of the thumb can come. */
const INSET = rel(20);

const styles = StyleSheet.create({
  slider: {
    width: '80%',
    height: rel(70),
    alignSelf: 'center',
    // At its ends, the thumb stands out beyond the track, and must take a touch there too.
    boxSizing: 'content-box',
    paddingHorizontal: THUMB / 2 - INSET,
  },
  track: { height: rel(14), paddingHorizontal: INSET, backgroundColor: 'white' },
  thumb: { width: THUMB, height: rel(70) },
});

const thumb = <Picture source={require('@/assets/img/rezeduzi/slider.png')} style={styles.thumb} />;
