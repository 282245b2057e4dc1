/*
 * Asks the viewer to confirm a birth year and saves it on a yes. While the save runs, both buttons
 * are disabled, but a timer opens the way back if it takes too long. The component doesn't close
 * itself after a save: its parent has to take it away.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { LONGEST_LOADER } from '@/core/life/underLoader';
import { useUnsaved } from '@/core/life/unsaved';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { AboveBar } from '@/ui/modal/AboveBar';
import { VeiledLayer } from '@/ui/modal/VeiledLayer';
import { B, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useTimeout } from '@/ui/useTimeout';
import { lettering } from '../kit/lettering';
import { Card } from '../kit/SettingsPage';
import { changeBirthDate } from '../state/userActions';

/**
 * The year is fixed while the question is open. The jury only colours the confirming button; what
 * gets saved is the year.
 */
interface Props {
  year: number;
  jury: number;
  onBack: () => void;
}

/**
 * The viewer can change the birth year only once. So only the buttons answer the question: neither
 * Back nor Escape closes it.
 */
export function YearQuestion({ year, jury, onBack }: Props) {
  const t = useTexts('settings.jurygroup');
  const dispatch = useDispatch();
  const [isSaving, setSaving] = useState(false);
  // Matters only during a save: it enables the button for going back, while the confirming button
  // stays disabled.
  const [isLate, setLate] = useState(false);
  // A null delay means no timer, so the time counts from the start of a save. Without this, a
  // service that never replies would leave the viewer with two disabled buttons.
  useTimeout(() => setLate(true), isSaving ? LONGEST_LOADER : null);
  const oneAtATime = useOneAtATime();
  // True for as long as the question is mounted, whether or not a save is running.
  useUnsaved(true);

  // Called through oneAtATime, since a second press could come before the disabled button has
  // rendered. It leaves closing to AccountProfileJuryView, which drops the picker when the store
  // says that the change is locked.
  async function save() {
    setSaving(true);
    await dispatch(changeBirthDate(year));
    setSaving(false);
  }

  // Used twice: as the visible heading and, followed by the year, as the dialog's name, for
  // example "Ditt födelseår 1990".
  const heading = t('popup_year', 'Ditt födelseår');
  return (
    <AboveBar>
      <VeiledLayer
        role="alertdialog"
        name={`${heading} ${year}`}
        onLeave={onBack}
        margin={rel(30)}
        style={styles.veil}
      >
        <Card style={styles.box}>
          <B role="heading" style={[lettering.heading, lettering.centred]}>
            {heading}
          </B>
          <B style={styles.year}>{year}</B>
          <P style={[lettering.body, lettering.centred]}>
            {t(
              'popup_question',
              'Stämmer det? Du kommer inte kunna ändra senare -- dubbelkolla för säkerhets skull.',
            )}
          </P>
          <Theme.Button jury={jury} disabled={isSaving} onPress={() => void oneAtATime(save)}>
            {t('btn_correct', 'Det stämmer!')}
          </Theme.Button>
          <Theme.Button jury={0} disabled={isSaving && !isLate} onPress={onBack}>
            {t('btn_back', 'Gå tillbaka och ändra')}
          </Theme.Button>
        </Card>
      </VeiledLayer>
    </AboveBar>
  );
}

const styles = StyleSheet.create({
  veil: { backgroundColor: 'rgba(74, 74, 74, 0.8)' },
  box: { width: '100%', maxWidth: 400, padding: rel(24) },
  year: { fontSize: rel(56), textAlign: 'center', color: baseColors.black },
});
