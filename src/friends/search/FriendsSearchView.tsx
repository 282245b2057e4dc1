/*
 * Lets the viewer find friends in three ways: by a search for user names, among the artists and
 * hosts they have unfollowed, and by an invitation to others. One typed text serves the first two.
 * `useSearch` sends it to the service after a pause and reports a status, which decides between
 * rows, a busy sign and a notice, while the unfollowed are filtered on the device at each change
 * of the text. Closing the view with its button or its layer first cancels a search that still
 * waits.
 */
import fuzzysort from 'fuzzysort';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { headRoom, height, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { useSay } from '@/device/screen/useSay';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderInput } from '@/ui/fields/RenderInput';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Busy } from '@/ui/status/Busy';
import { SectionHeadline } from '@/ui/text/SectionHeadline';
import { H2, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { ArtistFriendItem } from '../list/ArtistFriendItem';
import { getArtistFriends } from '../list/artistFriends';
import { useFriendOperations } from '../list/useFriendOperations';
import { FriendItem } from '../parts/FriendItem';
import { inviteFriends } from './inviteFriends';
import { useSearch } from './useSearch';

interface Props {
  closeOverlay?: () => void;
  /**
   * These two props tell the overlay not to draw a cross and not to be modal: this view has its own
   * button to close it, and its own `ModalLayer`.
   */
  overlayCloseButton: false;
  overlayIsModal: false;
}

/**
 * The artists and hosts whose names match the typed text, but only those whom the viewer no longer
 * follows: the list of friends has all others.
 */
function Unfollowed({ text, onClick }: { text: string; onClick: () => void }) {
  const t = useTexts('profile.friend_search');
  const artists = useAppSelector(getArtistFriends);
  // Undefined while nobody is signed in or the record has no such list. Then the filter below lets
  // nobody through.
  const ids = useAppSelector((state) => currentUser(state)?.feedUnfollowing);
  const unfollowed = artists.filter(({ id }) => ids?.includes(id));
  // Text that is only spaces counts as empty and matches nobody. A limit of 0 means no limit in
  // fuzzysort, and the best matches come first.
  const matches = text.trim()
    ? fuzzysort.go(text, unfollowed, { key: 'name', limit: 0, threshold: 0 })
    : [];
  // This is also what stands here before anything is typed.
  if (!matches.length) {
    return (
      <SectionHeadline backgroundStyle={styles.bare}>
        {t('no_result', 'Inget resultat')}
      </SectionHeadline>
    );
  }
  // The key joins type and id, so that an artist and a host with the same id would still be two
  // rows.
  return matches.map(({ obj: artist }) => (
    <ArtistFriendItem key={`${artist.type}/${artist.id}`} artist={artist} onClick={onClick} />
  ));
}

/** Without these invisible characters, a line could end inside a smiley, or before it. */
const withWholeSmiley = (text: string) => text.replace(' :(', '\u00a0:\u2060(');

/**
 * The text, the timer and the status live in `useSearch`; this component only draws them and
 * passes on what the viewer does. Rows for people get their buttons' actions from
 * `useFriendOperations`.
 */
export function FriendsSearchView({ closeOverlay }: Props) {
  const t = useTexts('profile.friend_search');
  const { text, results, status, type, sendNow, cancel } = useSearch();
  // A hit who is already in this list is drawn from the entry here and not from the search result,
  // so the row follows the friendship when an operation changes it.
  const friends = useAppSelector((state) => currentUser(state)?.friends);
  const operations = useFriendOperations();
  const headline = t('headline', 'Hitta dina vänner!');
  const nobody = t('no_user_username', 'Tyvärr hittade vi ingen vän med det användarnamnet. :(');
  // Hooks must be called at each render, so the condition is inside the argument: with another
  // status, `useSay` gets false. The number is that of the hits from the service and leaves out
  // the unfollowed artists below.
  useSay(status === 'found' && t('hits', 'Träffar: {{number}}', { number: results.length }));
  // Gets the plain text. The invisible characters are added only where the sentence is drawn.
  useSay(status === 'nobody' && nobody);

  // Also runs when the viewer picks an unfollowed artist. Without `closeOverlay`, only the
  // keyboard goes away.
  function close() {
    Keyboard.dismiss();
    closeOverlay?.();
  }

  // Cancelling comes first: it clears the timer, so that a text typed less than a second ago isn't
  // sent after the view has closed.
  function goBack() {
    cancel();
    close();
  }

  // The section headline has to stay the first child of the `ScrollView`, since
  // `stickyHeaderIndices` names the sticky child by its index 0. With the taps set to "handled", a
  // button in a row reacts to the first tap while the keyboard is open; otherwise that tap would
  // only close the keyboard.
  return (
    <ModalLayer name={headline} onClose={goBack} style={styles.screen}>
      <Theme.BackgroundImage type="half" style={styles.picture} />
      <View style={styles.top}>
        <Theme.CloseButton onClickClose={goBack} />
        <H2 role="heading" style={styles.headline}>
          {headline}
        </H2>
        <View style={styles.bar}>
          <RenderInput
            aria-label={t('username', 'Användarnamn')}
            value={text}
            onChangeText={type}
            onSubmitEditing={sendNow}
            returnKeyType="search"
            autoCorrect={false}
            autoCapitalize="none"
            style={styles.field}
          />
          <Pressable role="button" aria-label={t('search', 'Sök')} onPress={sendNow}>
            <Theme.WidgetBackground style={styles.search}>
              <RenderIcon name="search" color="white" />
            </Theme.WidgetBackground>
          </Pressable>
        </View>
      </View>
      <ScrollView
        stickyHeaderIndices={[0]}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        showsVerticalScrollIndicator={false}
        style={styles.scroll}
      >
        <SectionHeadline>{t('app_results', 'Dadaravurov sökresultat')}</SectionHeadline>
        {status === 'found' ? (
          results.map((found) => (
            <FriendItem
              key={found.userId}
              mode="search"
              friend={friends?.[found.userId] ?? found}
              {...operations}
            />
          ))
        ) : (
          <View style={styles.notice} testID={`search-${status}`}>
            {status === 'busy' && <Busy />}
            {status === 'help' && (
              <P style={styles.body}>
                {t(
                  'app_body',
                  'I fältet längst upp kan du söka efter\nvänner som använder Dadaravurov\ngenom att skriva användarnamn.',
                )}
              </P>
            )}
            {status === 'nobody' && <P style={styles.body}>{withWholeSmiley(nobody)}</P>}
          </View>
        )}
        <SectionHeadline>{t('profiles_results', 'Kvintoprofiler')}</SectionHeadline>
        <Unfollowed text={text} onClick={close} />
        <SectionHeadline>{t('invite_friends', 'Bjud in vänner')}</SectionHeadline>
        <View style={[styles.notice, styles.invitation]}>
          <P style={styles.body}>
            {t(
              'invite_friends_body',
              'Hittar du inte dina vänner?\nDå kanske dom inte använder Dadaravurov ännu.\nDå har du två alternativ: bjud in dom, eller säg upp bekantskapen.',
            )}
          </P>
          <Theme.Button type="long" onPress={() => void inviteFriends()}>
            {t('btn_invite', 'Bjud in dina vänner')}
          </Theme.Button>
        </View>
      </ScrollView>
    </ModalLayer>
  );
}

/**
 * Sizes in `rel` follow the device, and `Math.max` keeps the type readable on small ones: if
 * `rel(16)` came to 12, the body text would still be 13. In the bar, `minWidth: 0` lets the field
 * shrink on the web, so that a long text doesn't push the search button out. The button is a
 * circle because its radius of 22 is half of its 44.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  picture: { top: -height / 4, bottom: height / 4 },
  top: { paddingTop: headRoom, paddingBottom: rel(24) },
  headline: {
    marginTop: 20,
    marginHorizontal: 60,
    lineHeight: 40,
    fontSize: Math.max(18, rel(24)),
    fontFamily: 'Kanto-Bold',
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: rel(24),
    marginHorizontal: rel(20),
    padding: 5,
    paddingLeft: 20,
    borderRadius: 999,
    backgroundColor: 'white',
  },
  field: { flex: 1, minWidth: 0, borderBottomWidth: 0, fontSize: 20, color: baseColors.black },
  search: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scroll: { flex: 1, backgroundColor: PAGE_COLOR },
  notice: { minHeight: 120, alignItems: 'center', justifyContent: 'center', padding: 20 },
  invitation: { gap: 20, paddingBottom: 60 },
  body: { fontSize: Math.max(13, rel(16)), lineHeight: Math.max(18, rel(22)) },
  bare: { backgroundColor: 'transparent', paddingVertical: 30 },
});
