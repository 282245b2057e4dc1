import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { juryNumber } from '@/core/contest/juries';
import { useTexts } from '@/core/texts/texts';
import { themes } from '@/ui/colorStyles';
import { YearSpinner, type Wheel } from '@/ui/fields/YearSpinner';
import { HeartAnim } from '@/ui/heart/HeartAnim';
import { Button } from '../../parts/Button';
import { birthYearFault } from '../../state/rules/birthYearFault';
import { enterWithBirthYear } from '../stepActions/finishAccount';
import { useQuestion } from '../useQuestion';
import { NoAnswer } from '../../parts/sheet/NoAnswer';
import type { StepProps } from './StepProps';
import { useStepAction } from './useStepAction';

interface Props extends StepProps {
  /** Gives the sheet the colour of a viewer group. */
  goColor: (group: number) => void;
}

/** Asks for the birth year, which decides the viewer group. */
export function AgeSelect({ goColor, ...props }: Props) {
  const t = useTexts('login.page_7');
  const ask = useQuestion();
  const run = useStepAction(props);
  /**
   * 0 until a year is chosen. If the wheel began at its newest year, everybody who just presses the
   * button would be registered as a small child.
   */
  const [year, setYear] = useState(() => {
    // If the viewer has tried to register before, `birthDate` is the year that they chose then.
    const { birthYear, birthDate } = globalStore.getState().tmpUser.user;
    const known = Number(birthYear ?? birthDate);
    return known && !birthYearFault(known) ? known : 0;
  });
  const wheel = useRef<Wheel>(null);
  const group = juryNumber(year);

  const start = useEffectEvent(() => goColor(group));
  useEffect(() => start(), []);
  // Set the year and the colour together, so that turning the wheel redraws the sheet only once.
  const choose = (item: string) => {
    const chosen = Number(item) || 0;
    setYear(chosen);
    goColor(juryNumber(chosen));
  };

  function confirm() {
    if (props.loading) return;
    const shown = Number(wheel.current?.stop() ?? year);
    if (!shown) return;
    const body = t('popup_body', 'Du fyllde i {{year}} som ditt födelseår. Blev det rätt?', {
      year: shown,
    });
    const buttons = [
      { text: t('popup_btn_change', 'Ändra') },
      {
        text: t('popup_btn_continue', 'Ja, fortsätt'),
        call: () => void run(enterWithBirthYear(shown)),
      },
    ];
    ask(t('popup_headline', 'Stämmer årtalet?'), body, buttons);
  }

  return (
    <View style={styles.page}>
      <HeartAnim jury={group} />
      <YearSpinner
        ref={wheel}
        year={year}
        firstItem={t('select_birthyear', 'Välj ditt födelseår')}
        onChange={choose}
        label={t('year', 'Födelseår')}
      />
      <NoAnswer isUnanswered={props.isUnanswered} isWhite />
      <Button
        label={t('btn_continue', 'Fortsätt')}
        color={themes[group].main}
        tcolor="white"
        angleRight
        disabled={!year}
        loading={props.loading}
        onPress={confirm}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: rel(16), paddingHorizontal: rel(16), paddingBottom: rel(24) },
});
