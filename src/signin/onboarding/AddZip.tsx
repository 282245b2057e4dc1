/*
 * Lets the viewer type a postal code and saves it to the profile. The field starts with the stored
 * code, `edit` keeps only digits, and `save` checks the length before it sends anything. The store
 * decides whether the page is done: `isDone` runs only if the code is found there after saving.
 */
import { useState } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { updateProfile } from '@/settings/state/updateProfile';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { ContinueButton } from '../parts/sheet/ContinueButton';
import { ErrorLine } from '../parts/sheet/ErrorLine';
import { Field } from '../parts/sheet/Field';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';
import { TapArea } from '../parts/sheet/TapArea';

/**
 * Reads the store directly, because `save` needs the value after its `await`, not the one from the
 * last render. `String` lets a code stored as a number equal the typed text.
 */
const storedCode = () => String(currentUser(globalStore.getState())?.postal_code ?? '');
const isPostalCode = (text: string) => /^\d{5}$/.test(text);

/** Asks for the postal code, which gives the viewer's county and municipality. */
export function AddZip({ isDone }: { isDone: () => void }) {
  const t = useTexts('onboarding.carousel_2_input');
  const dispatch = useDispatch();
  const [code, setCode] = useState(storedCode);
  const [isWrong, setWrong] = useState(false);
  const [isSaving, setSaving] = useState(false);

  const edit = (text: string) => {
    const digits = text.replace(/\D/g, '');
    // The error stays if the digits are the same as before: typing a letter after "1234" changes
    // nothing. Emptying the field clears it.
    if (!digits || digits !== code) setWrong(false);
    setCode(digits);
  };
  async function save() {
    // The keyboard's submit key also calls `save`, so the button's loading state alone wouldn't
    // stop a second request.
    if (isSaving) return;
    if (!isPostalCode(code)) return setWrong(true);
    setSaving(true);
    // The failure is swallowed so that the next line still runs and the viewer can try again.
    await dispatch(updateProfile({ postal_code: code })).catch(() => undefined);
    setSaving(false);
    // If the code wasn't stored, `updateProfile` has told the viewer, and this page stays.
    if (storedCode() === code) isDone();
  }

  // A tap marks a half-typed code such as "123" but spares an empty field. `save` marks an empty
  // one too.
  return (
    <TapArea onTap={() => setWrong(code !== '' && !isPostalCode(code))}>
      <SheetHeadline isLight>{t('headline', 'Fyll i ditt postnummer')}</SheetHeadline>
      <SheetBody>
        {t(
          'body',
          'Vi använder postnumret för att visa ditt resultat i topplistor för län och kommun som du tillhör, samt för att säkerställa att vi skapar relevant innehåll för alla invånare i Sverige.',
        )}
      </SheetBody>
      <Field
        label={t('postal_input', 'POSTNUMMER')}
        isWrong={isWrong}
        open
        inputMode="numeric"
        autoComplete="postal-code"
        value={code}
        onChangeText={edit}
        onSubmitEditing={() => void save()}
      />
      <ErrorLine>{isWrong && t('postal_error', 'Ogiltigt postnummer')}</ErrorLine>
      <ContinueButton t={t} loading={isSaving} onPress={() => void save()} />
    </TapArea>
  );
}
