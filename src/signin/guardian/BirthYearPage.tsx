/*
 * Collects four digits, checks them as soon as the last one is there and saves the year through
 * saveBirthYear. The fault is computed at each render instead of being stored, so it goes away
 * once a digit is removed. After a successful save the page only stops loading; moving on is left
 * to whatever renders it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { CodeInput } from '@/ui/fields/CodeInput';
import { ContinueButton } from '../parts/sheet/ContinueButton';
import { birthYearFault } from '../state/rules/birthYearFault';
import { ErrorLine } from '../parts/sheet/ErrorLine';
import { NoAnswer } from '../parts/sheet/NoAnswer';
import { sheetColors } from '../parts/sheet/sheetColors';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';
import { TapArea } from '../parts/sheet/TapArea';
import { saveBirthYear } from './guardianActions';

/** Asks for the birth year of somebody whose account has none. */
export function BirthYearPage() {
  const t = useTexts('guardian.no_age');
  // Supplies the text of the button, which comes from another group of texts than the rest of the
  // page.
  const tReason = useTexts('guardian.page_1');
  const dispatch = useDispatch();
  // Kept as text, because an unfinished entry such as "201" is no year yet.
  const [year, setYear] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [isUnanswered, setUnanswered] = useState(false);
  const isComplete = year.length === 4;
  // Null has two meanings: the year is fine, or it is incomplete. "201" shows no error, while
  // "2010" is checked as the number 2010.
  const fault = isComplete ? birthYearFault(Number(year)) : null;

  async function save() {
    // Completeness is tested separately because an unfinished year has no fault either. The test
    // of isBusy ignores a press during a save.
    if (!isComplete || fault || isBusy) return;
    setBusy(true);
    setUnanswered(false);
    // The catch turns a failure into the NoAnswer message, so the next line still runs and the
    // button can be used again. A new attempt clears the message first.
    await dispatch(saveBirthYear(Number(year))).catch(() => setUnanswered(true));
    setBusy(false);
  }

  const headline = t('headline', 'Vi behöver veta när du är född!');
  return (
    <TapArea>
      <SheetHeadline>{headline}</SheetHeadline>
      <SheetBody>
        {t(
          'body',
          'Vi använder det för att förbättra och anpassa Pixlo, Vidora och Kvintora-appen.',
        )}
      </SheetBody>
      <View style={styles.boxes}>
        <CodeInput nr={4} aria-label={headline} showErr={fault ? [fault] : []} onChange={setYear} />
      </View>
      <ErrorLine>{fault === 'tooOld' && t('error_age_1', 'Ogiltigt årtal')}</ErrorLine>
      <ErrorLine>{fault === 'tooYoung' && t('error_age_2', 'Du måste vara minst 3 år')}</ErrorLine>
      <NoAnswer isUnanswered={isUnanswered} />
      <ContinueButton
        t={tReason}
        color={sheetColors.ink}
        loading={isBusy}
        onPress={() => void save()}
      />
    </TapArea>
  );
}

const styles = StyleSheet.create({
  boxes: { marginTop: rel(20) },
});
