/*
 * Shows which address the approval is awaited from and offers to change it. The address comes from
 * the store, so a new one appears without any action here. The page doesn't ask the service
 * itself: `MinorView` polls while this page is up, and `onChange` takes the child back to the
 * address page.
 */
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Image } from '@/ui/pictures/Image';
import { B } from '@/ui/text/textStyles';
import { EnteredBar } from '../parts/sheet/EnteredBar';
import { sheetColors } from '../parts/sheet/sheetColors';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';

/** Shown until the guardian has opened the link in the mail. */
export function WaitingPage({ onChange }: { onChange: () => void }) {
  const t = useTexts('guardian.page_3');
  // This is undefined without a user or a stored status, hence the fallback for `EnteredBar`
  // below. After `askGuardian` it is set even if the reply had no address, because the typed one
  // is stored then.
  const address = useAppSelector((state) => currentUser(state)?.guardianStatus?.guardianEmail);
  return (
    <View>
      <Image
        source={require('../../assets/img/signin/smileyheart.png')}
        accessibilityLabel=""
        contentFit="contain"
        style={styles.picture}
      />
      <SheetHeadline centred>
        {t('headline', 'Be din vårdnadshavare\ngodkänna ditt konto')}
      </SheetHeadline>
      <B style={styles.address}>{address}</B>
      <SheetBody centred>
        {t(
          'body',
          'Din vårdnadshavare behöver ge sitt godkännande inte du kan börja använda ditt konto. Knacka hen på axeln och ge en snäll påminnelse. Din vårdnadshavare kommer få ett mejl för att godkänna ditt konto.',
        )}
      </SheetBody>
      <EnteredBar
        label={t('parents_email', 'VÅRDNADSHAVARENS E-POSTADRESS DU ANGETT')}
        value={address ?? ''}
        change={t('btn_change', 'Ändra')}
        onChange={onChange}
      />
    </View>
  );
}

/**
 * Unlike in `ReasonPage`, the picture doesn't get smaller on a low screen.
 */
const styles = StyleSheet.create({
  picture: { width: rel(130), height: rel(130), marginBottom: rel(16), alignSelf: 'center' },
  address: {
    marginTop: rel(12),
    textAlign: 'center',
    fontSize: rel(18),
    lineHeight: rel(24),
    color: sheetColors.ink,
  },
});
