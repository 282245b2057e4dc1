/*
 * Welcomes a new viewer with their picture and username, and lets anyone but a child replace that
 * name. The name shown comes from the store until the viewer types, and from then on from `typed`.
 * `edit` checks each change on the device, and `save` asks the service, which may find the name
 * taken. Both a successful save and closing the sheet end in `leave`, which records that the
 * welcome was seen and then moves on to the account page.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { chooseUsername } from '@/settings/state/edits';
import { setUserSeenIntro } from '@/backend/user/userEvents';
import { rel, width } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { B } from '@/ui/text/textStyles';
import { useIsShown } from '@/ui/useIsShown';
import { Background } from '../parts/Background';
import { ContinueButton } from '../parts/sheet/ContinueButton';
import { ErrorLine } from '../parts/sheet/ErrorLine';
import { Field } from '../parts/sheet/Field';
import { sheetColors } from '../parts/sheet/sheetColors';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';
import { StandingSheet } from '../parts/sheet/StandingSheet';
import { TapArea } from '../parts/sheet/TapArea';
import { withoutFirstBlank } from '../state/rules/emailAddress';
import { isUsername } from '../state/rules/isUsername';

/**
 * In milliseconds.
 */
const BEFORE_LEAVING = 100;

/**
 * Welcomes a new viewer, and shows the username from their account. They may choose another one,
 * except a child without a guardian's approval.
 */
export function IntroView() {
  const t = useTexts('login.page_8');
  const tMinor = useTexts('login.page_8_minor');
  const dispatch = useDispatch();
  const navigate = useNavigate();
  const isShown = useIsShown();
  const user = useAppSelector(currentUser);
  // Decided once, when the page mounts. A profile that arrives later can change the name, but
  // doesn't swap the text field for the child's plain text or back.
  const [isChild] = useState(() => isMinor(user));
  /**
   * What the viewer has typed. null before that: the field then shows the name in their account,
   * which may still be loading.
   */
  const [typed, setTyped] = useState<string | null>(null);
  // Counts as unsaved from the first edit, even if the viewer then types the old name again.
  useUnsaved(typed !== null);
  // `??` passes over null but not over an empty string. So a viewer who clears the field sees it
  // empty, and the name from the account doesn't jump back in.
  const username = typed ?? user?.username ?? '';
  const [error, setError] = useState<'invalid' | 'taken' | null>(null);

  const leave = () => {
    // Call this only on leaving: the introduction to the app may then begin, and covers this page.
    dispatch(setUserSeenIntro());
    // Replace the path, so that going back doesn't show the welcome again.
    setTimeout(() => navigate('/account', { replace: true }), BEFORE_LEAVING);
  };
  // Each edit judges the name afresh, so it also removes 'taken', which was about the previous
  // name.
  const edit = (text: string) => {
    const name = withoutFirstBlank(text);
    setTyped(name);
    setError(isUsername(name) ? null : 'invalid');
  };
  // An invalid name stops here without a call. 'taken' doesn't stop it, so pressing again asks the
  // service once more about the same name.
  async function save() {
    if (error === 'invalid') return;
    // With no name to save, for example while the profile is still loading, the viewer may go on
    // without one.
    if (!username) return leave();
    const isFree = await dispatch(chooseUsername(username));
    // The viewer may have closed the sheet during the call. Going on would then call `leave` a
    // second time, and its late `navigate` could replace the path of another page.
    if (!isShown()) return;
    if (isFree) leave();
    else setError('taken');
  }

  // Must stay below all the hooks: React needs the same hooks in the same order at every render,
  // also while there is no user.
  if (!user) return null;
  return (
    <View style={styles.screen}>
      <Background />
      <StandingSheet onClose={leave}>
        <TapArea>
          <SheetHeadline centred>
            {t('headline', 'Välkommen till ditt Brakko Konto!')}
          </SheetHeadline>
          {!isChild && (
            <SheetBody centred>{t('body', 'Nu kan du börja personalisera din profil.')}</SheetBody>
          )}
          <View style={styles.avatar}>
            <ProfileAvatarImage user={user} hideBorder style={styles.picture} />
          </View>
          {isChild ? (
            <>
              <SheetBody centred>
                {tMinor('your_username', 'Här är ditt nya användarnamn!')}
              </SheetBody>
              <B style={styles.username}>{username}</B>
              <SheetBody centred>
                {tMinor(
                  'minor_description',
                  'Vi har slumpat ett användarnamn åt dig! Användarnamnet är synligt för andra när du\n                  till exempel deltar i chattar.',
                )}
              </SheetBody>
            </>
          ) : (
            <>
              <Field
                label={t('username_input', 'ANVÄNDARNAMN')}
                isWrong={error !== null}
                open
                value={username}
                onChangeText={edit}
                onSubmitEditing={() => void save()}
              />
              <SheetBody>
                {t(
                  'description',
                  'Vi har slumpat ett användarnamn åt dig, du kan hitta på ett eget om du vill!\n                  Användarnamnet är synligt för andra när du till exempel deltar i chattar.',
                )}
              </SheetBody>
            </>
          )}
          <ErrorLine>
            {error === 'invalid' && t('username_error', 'Ogiltigt användarnamn')}
          </ErrorLine>
          <ErrorLine>
            {error === 'taken' && t('username_error_taken', 'Användarnamnet är upptaget')}
          </ErrorLine>
          <ContinueButton t={t} onPress={() => void save()} />
        </TapArea>
      </StandingSheet>
    </View>
  );
}

/**
 * Holds for widths up to about 379: 375 / 1.378 rounds to 272, which gives the picture a side of
 * `rel(120)`, while 390 gives 283 and so `rel(140)`. Worked out once, when the module loads, so a
 * later change of width has no effect.
 */
const isNarrow = Math.round(width / 1.378) <= 275;
const side = rel(isNarrow ? 120 : 140);

const styles = StyleSheet.create({
  screen: { flex: 1, ...toTheEdge, overflow: 'hidden' },
  avatar: { alignItems: 'center', marginTop: rel(20) },
  picture: { width: side, height: side },
  username: {
    marginTop: rel(8),
    textAlign: 'center',
    fontSize: rel(32),
    lineHeight: rel(40),
    color: sheetColors.ink,
  },
});
