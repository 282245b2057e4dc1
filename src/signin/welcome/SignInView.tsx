import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import type { LoginNotice } from '@/core/contest/appFiles';
import type { RootState } from '@/core/store/RootState';
import { android } from '@/core/platform';
import { useAppSelector } from '@/core/store/useAppSelector';
import { afterFirstScreen } from '@/device/late/late';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { useWayBack } from '@/device/screen/wayBack';
import { lateView } from '@/ui/lateView';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { Background } from '../parts/Background';
import { Start } from './Start';

// This page doesn't wait until the sheet is loaded, so it shows sooner.
const SignInSheet = lateView(() => import('./SignInSheet'), 'SignInSheet', { meanwhile: null });

/** The contest's notice for this page, if it has a heading or a text. */
function noticeOf({ app }: RootState): LoginNotice | null {
  const notice = app.loginnotice;
  return notice && typeof notice !== 'string' && (notice.h || notice.m) ? notice : null;
}

/** The first page for somebody who isn't signed in, and the sheet to sign in. */
export function SignInView() {
  const loginnotice = useAppSelector(noticeOf);
  const [open, setOpen] = useState(false);
  const [isDrawn, setDrawn] = useState(false);
  const [isSheetHere, setSheetHere] = useState(false);

  useEffect(() => {
    void afterFirstScreen().then(() => setDrawn(true));
    Keyboard.dismiss();
  }, []);
  // If the sheet's file couldn't be fetched, the app tries again after a pause. A press may shorten
  // that pause.
  useEffect(() => void (open && SignInSheet.fetchAhead()), [open]);
  // On Android, Back would close the app, so make it do nothing here. In a browser, Back may leave
  // the page.
  useWayBack(android, () => undefined);

  return (
    <View style={styles.screen}>
      <Background />
      <BehindLayers>
        <FirstHeading of="start" style={styles.page}>
          <Start loginnotice={loginnotice} setOpen={setOpen} isOpening={open && !isSheetHere} />
        </FirstHeading>
      </BehindLayers>
      {(isDrawn || open) && <SignInSheet {...{ open, setOpen, setSheetHere }} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: '#0E1340' },
  page: { flex: 1 },
});
