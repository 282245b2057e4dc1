import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useNavigate } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { headRoom, rel, width } from '@/core/deviceMetrics';
import { showPrompt } from '@/core/life/lifeActions';
import { underLoader } from '@/core/life/underLoader';
import { leadUp } from '@/core/navigation/leadUp';
import { useGoBack } from '@/core/navigation/useGoBack';
import { build } from '@/core/settings/build';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { links } from '@/device/network/links';
import { AccountUserView } from '@/friends/parts/AccountUserView';
import { useUnlessMinor } from '@/signin/parts/useUnlessMinor';
import { logout } from '@/signin/state/session/logout';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { LocaleSelector } from '@/ui/fields/LocaleSelector';
import { KeptScrollView } from '@/ui/pages/KeptScrollView';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { Title } from '@/ui/text/FirstHeading';
import { B, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { UserBackgroundImage } from '@/ui/user/UserBackgroundImage';
import { lettering } from '../kit/lettering';
import { Card, SIDE } from '../kit/SettingsPage';
import { useAccountView } from '../kit/useAccountView';
import { addressOf } from '../state/userData';

/** What a child can do only with a guardian's approval. */
const GUARDED = [
  ['avatar', 'Uppdatera avatar', 'Byt kläder, hårfärg, m.m.', '/account/avatar'],
  ['style', 'Styla profilsida', 'Bakgrundsbild, färger, m.m.', '/account/theme'],
  ['user', 'Användaruppgifter', 'Namn, användarnamn, e-post, m.m.', '/account/profile'],
  ['settings', 'Appens inställningar', 'Dölj tippningar, osv', '/account/profile_settings'],
  ['pushes', 'Pushnotiser', 'Ställ in vilka pushnotiser du vill få', '/account/profile_push'],
  ['jurygroup', 'Tittargrupp', 'Information om din tittargrupp', '/account/profile_jury'],
] as const;

interface EntryProps {
  heading: string;
  description: string;
  isDimmed?: boolean;
  onPress: () => void;
}

const Entry = ({ heading, description, isDimmed, onPress }: EntryProps) => (
  <Pressable
    role="button"
    aria-label={heading}
    accessibilityHint={description}
    onPress={onPress}
    // VoiceOver presses the middle of the row, which the strip at the top of the page may cover.
    // With this prop the row gets the press all the same.
    onAccessibilityTap={onPress}
    style={({ pressed }) => [pressed && styles.pressed, isDimmed && styles.dimmed]}
  >
    <Card style={styles.entry}>
      <View style={styles.words}>
        <B style={lettering.heading}>{heading}</B>
        <P style={lettering.body}>{description}</P>
      </View>
      <RenderIcon name="angle-right" size={rel(18)} />
    </Card>
  </Pressable>
);

/** The menu of the settings, with the button to sign out. */
export function AccountProfileSelectView() {
  const t = useTexts('settings.main');
  const termsTexts = useTexts('settings.terms');
  const dispatch = useDispatch();
  const navigate = useNavigate();
  const goBack = useGoBack();
  const unlessMinor = useUnlessMinor();
  const user = useAppSelector(currentUser);
  useAccountView();

  const openTerms = () =>
    dispatch(showPrompt('', [{ text: termsTexts('btn_close', 'Stäng') }], 'terms_special', false));

  function openAccountPage() {
    const address = addressOf(user);
    void links.open(build.accountPage + (address ? `?email=${encodeURIComponent(address)}` : ''));
  }

  function signOut() {
    void dispatch(logout());
    // `logout()` resolves long before the viewer is signed out, so the loader can't wait for it.
    // This promise never ends: `underLoader` removes the loader when another page opens, or after
    // ten seconds.
    void dispatch(underLoader(() => new Promise(() => {})));
  }

  return (
    <View style={styles.page}>
      <Title>{t('title', 'Inställningar')}</Title>
      <View style={styles.picture}>
        <UserBackgroundImage user={user} />
        <VerticalGradient color={PAGE_COLOR} from={0} to={1} style={styles.fade} />
      </View>
      {/* If this list could be pulled down, the strip at its top would no longer match the picture
          behind it. */}
      <KeptScrollView
        stickyHeaderIndices={[0]}
        bounces={false}
        overScrollMode="never"
        style={styles.scroller}
      >
        {/* Rows that scroll up disappear behind this strip. Otherwise a finger that just misses the
            button that leads back could press a row. */}
        <View style={styles.strip}>
          <View style={styles.picture}>
            <UserBackgroundImage user={user} />
          </View>
        </View>
        <View style={styles.head}>
          <View style={styles.header}>
            <AccountUserView editing />
          </View>
        </View>
        <View style={styles.entries}>
          {GUARDED.map(([key, heading, description, path]) => (
            <Entry
              key={key}
              heading={t(`${key}_hl`, heading)}
              description={t(`${key}_desc`, description)}
              isDimmed={isMinor(user)}
              onPress={() => unlessMinor(() => navigate(path))}
            />
          ))}
          <Entry
            heading={t('faq_hl', 'FAQ')}
            description={t('faq_desc', 'Svar på vanligaste frågorna om appen')}
            onPress={() => navigate('/faq')}
          />
          <Entry
            heading={t('terms_hl', 'Användarvillkor')}
            description={t(
              'terms_desc',
              'Läs användarvillkor för Brakko Konto samt appen Kvintora.',
            )}
            onPress={openTerms}
          />
        </View>
        <View style={styles.foot}>
          <LocaleSelector black />
          <Theme.Button type="longslim" notText={styles.logout} onPress={signOut}>
            <RenderIcon name="exit" size={18} />
            <B style={lettering.heading}>{t('log_out', 'Logga ut')}</B>
          </Theme.Button>
          <View>
            <P style={[lettering.body, lettering.centred]}>
              {t('remove_account', 'Vill du sluta använda Kvintora-appen?')}
            </P>
            <Pressable role="link" onPress={openAccountPage} style={styles.removal}>
              <B style={lettering.link}>{t('btn_remove_account', 'Ta bort konto')}</B>
            </Pressable>
          </View>
        </View>
      </KeptScrollView>
      {/* The page has no bar, so its way out must not scroll away. */}
      <Theme.CloseButton onClickClose={isMinor(user) ? () => leadUp('/') : goBack} />
    </View>
  );
}

/** As high as the head of the other settings screens. */
const STRIP = 80 + headRoom;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  picture: { position: 'absolute', top: 0, left: 0, right: 0, height: width },
  fade: { top: '45%', bottom: -1 },
  // Otherwise a browser could scroll a row behind the strip when the row gets the focus.
  scroller: { scrollPaddingTop: STRIP } as ViewStyle,
  strip: { height: STRIP, marginBottom: -STRIP, overflow: 'hidden' },
  // The avatar scrolls in front of the strip, whose `zIndex` is 10 because it is a sticky header.
  head: { zIndex: 11, overflow: 'hidden' },
  // `head` cuts off the header's lower end, which is empty. So the first row can begin higher, and
  // the header doesn't take the touches of that row.
  header: { marginBottom: -rel(40) },
  entries: { gap: rel(10), paddingHorizontal: SIDE },
  entry: { flexDirection: 'row', alignItems: 'center', paddingVertical: rel(14) },
  words: { flex: 1 },
  pressed: { opacity: 0.7 },
  dimmed: { opacity: 0.4 },
  foot: { alignItems: 'center', gap: rel(28), padding: rel(32), paddingTop: rel(52) },
  logout: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  removal: { alignSelf: 'center', padding: rel(8) },
});
