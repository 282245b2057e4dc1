/*
 * Chooses a text by whether the viewer has friends, and adds a button to `/account` while
 * `lockDown` is 0. It fills its parent's height, so that parent needs one.
 */
import { useNavigate } from 'react-router';
import { StyleSheet, View } from 'react-native';

import { isPhone } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '../colorStyles';
import { H4 } from '../text/textStyles';
import { Theme } from '../theme/Theme';

interface Props {
  /** Whether this text is on a song's page of the vote screen. */
  isVote?: boolean;
  haveFriends?: boolean;
  /**
   * Only exactly 0 shows the button. A missing value hides it, as any other number does.
   */
  lockDown?: number;
}

/** Shown where a list of friends, or of friends' votes, is empty. */
export function HandleFriendsInfo({ isVote, haveFriends, lockDown }: Props) {
  // Both groups of texts are fetched at each draw, because hooks must run in the same order;
  // `text` chooses between them afterwards.
  const navigate = useNavigate();
  const t = useTexts('vote.friends');
  const tSearch = useTexts('profile.friend_search');

  // A missing `haveFriends` counts as having none. The two invitations differ only in a line
  // break, which phones leave out.
  function text() {
    if (haveFriends) {
      return t('no_votes', 'Så fort någon av dina kompisar har\nröstat så syns deras röster här.');
    }
    return isPhone
      ? tSearch(
          'invite_friends_body',
          'Hittar du inte dina vänner? Då kanske\ndom inte använder Dadaravurov ännu. Då har du två alternativ: bjud in dom, eller säg upp bekantskapen.',
        )
      : tSearch(
          'invite_friends_body_tablet',
          'Hittar du inte dina vänner? Då kanske\ndom inte använder Dadaravurov ännu. Då har du två alternativ:\nbjud in dom, eller säg upp bekantskapen.',
        );
  }

  // With `isVote` the content takes 80% of the height, so the text sits higher: in an area 500
  // high, its centre is at 200 instead of 250.
  return (
    <View style={styles.area}>
      <View style={[styles.content, { flex: isVote ? 0.8 : 1 }]}>
        <H4 style={styles.text}>{text()}</H4>
        {lockDown === 0 && (
          <Theme.Button type="long" style={styles.button} onPress={() => navigate('/account')}>
            {t('btn_edit_friends', 'Hantera vänner')}
          </Theme.Button>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { height: '100%' },
  content: { justifyContent: 'center' },
  button: { alignSelf: 'center' },
  text: { fontFamily: 'Kanto-Regular', color: baseColors.black, padding: 20, textAlign: 'center' },
});
