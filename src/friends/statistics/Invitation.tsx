/*
 * Draws a page with two headlines, a robot and a button that calls `inviteFriends` and discards
 * the promise it returns. The component keeps no state and doesn't check the person itself, so the
 * caller decides when to show it. Of the colors it uses just `tx`, for both headlines.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { height, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import type { ProfileColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { B, H3 } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { inviteFriends } from '../search/inviteFriends';

const robot = require('@/assets/img/robot/confounded.png');

/** Shown instead of the statistics of somebody who hasn't registered for the contest. */
export function Invitation({ colors }: { colors: ProfileColors }) {
  const t = useTexts('profile.statistics');
  const ink = { color: colors.tx };
  // Scrolls only on a screen that is so short that the bar would cover the button.
  return (
    <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.page}>
      <H3 style={ink}>
        {t('no_user_headline', 'Nämen!\nDen här personen verkar\ninte använda Dadaravurov.')}
      </H3>
      <Image source={robot} contentFit="cover" style={styles.robot} />
      <H3 style={ink}>{t('no_user_invite_sub', 'Tipsa genom att klicka på knappen!')}</H3>
      <Theme.Button type="long" onPress={() => void inviteFriends()} style={styles.button}>
        <B semi>{t('btn_no_user_invite', 'Bjud in till festen')}</B>
      </Theme.Button>
    </ScrollView>
  );
}

/**
 * `flexGrow` makes the page at least as high as the scroll view, so its content can be centred,
 * yet lets it grow when the content is taller. The robot takes at most an eighth of `height`: 80
 * when that is 640.
 */
const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 10,
    paddingBottom: 50,
  },
  robot: { height: Math.min(rel(120), height / 8), aspectRatio: 1, marginVertical: rel(6) },
  button: { marginTop: rel(20) },
});
