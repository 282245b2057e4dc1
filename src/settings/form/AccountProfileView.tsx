/*
 * Shows one row for each entry of dataFields and takes care of saving what the viewer changes in
 * them. The rows write their edits to the store themselves, so this screen passes no values down.
 * It starts a save when the app goes to the background and again when the screen is removed.
 */
import { Fragment, useLayoutEffect } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { foreground } from '@/device/system/foreground';
import { P } from '@/ui/text/textStyles';
import { lettering } from '../kit/lettering';
import { Card, SettingsPage } from '../kit/SettingsPage';
import { useAccountView } from '../kit/useAccountView';
import { dataFields } from '../state/profileFields';
import { forgetEdits, hasEdits, saveUserData } from '../state/userData';
import { ProfileFieldRow } from './ProfileFieldRow';

/** The viewer's personal data. Changes are saved when the viewer leaves the screen or the app. */
export function AccountProfileView() {
  const t = useTexts('settings.user_data');
  const dispatch = useDispatch();
  useAccountView();
  useUnsaved(useAppSelector(hasEdits));
  // The clean-up of a layout effect runs synchronously as the screen is removed. The listener
  // stops first, then the save is started, and only then are the edits dropped. Keep this order:
  // forgetEdits does not wait for the save to finish.
  useLayoutEffect(() => {
    const save = () => void dispatch(saveUserData());
    const stopListening = foreground.subscribe((state) => state === 'background' && save());
    return () => {
      stopListening();
      save();
      dispatch(forgetEdits());
    };
  }, [dispatch]);

  return (
    <SettingsPage title={t('headline', 'Användaruppgifter')} onBack={() => Keyboard.dismiss()}>
      <Card style={styles.rows}>
        {dataFields.map((field) => (
          <Fragment key={field.id}>
            <ProfileFieldRow field={field} />
            {field.id === 'username' && (
              <P style={[lettering.body, lettering.centred, styles.reminder]}>
                {t(
                  'username_reminder',
                  'Tänk på att det kan vara svårt att veta vem du är om du byter användarnamn för ofta.',
                )}
              </P>
            )}
          </Fragment>
        ))}
      </Card>
    </SettingsPage>
  );
}

/**
 * The negative margin draws the reminder closer to the username field: of the gap of rel(18),
 * rel(10) remains.
 */
const styles = StyleSheet.create({
  rows: { gap: rel(18) },
  reminder: { marginTop: -rel(8), fontSize: rel(15), lineHeight: rel(20) },
});
