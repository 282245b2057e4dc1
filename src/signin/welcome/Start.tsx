/*
 * Lays out the welcome column: a logo, the greeting, the contest's notice if there is one, the
 * sign-in button, the language choice and a second logo. It holds no state of its own. A press on
 * the button only calls `setOpen(true)`; `SignInView` owns that flag, mounts the sheet and hands
 * back `isOpening`, which keeps the button busy until the sheet has loaded. `memo` skips a render
 * as long as the three props stay the same.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { LoginNotice } from '@/core/contest/appFiles';
import { height, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { links } from '@/device/network/links';
import { baseColors } from '@/ui/colorStyles';
import { Button } from '@/ui/controls/Button';
import { LocaleSelector } from '@/ui/fields/LocaleSelector';
import { Image } from '@/ui/pictures/Image';
import { B, H1, P } from '@/ui/text/textStyles';
import { LinkText } from '../parts/sheet/LinkText';

interface Props {
  /**
   * null leaves out the notice and also turns off scrolling.
   */
  loginnotice: LoginNotice | null;
  setOpen: (open: boolean) => void;
  /** Whether the viewer has pressed the button, but the sheet isn't loaded yet. */
  isOpening: boolean;
}

/**
 * Draws each part only if it is there. `noticeOf` in `SignInView` requires `h` or `m`, so a notice
 * with nothing but `l` doesn't get here and the card has more than a link.
 */
function Notice({ h, m, l }: LoginNotice) {
  const t = useTexts('login.splashscreen');
  return (
    <View style={styles.notice}>
      {h && <B style={styles.noticeHeadline}>{h}</B>}
      {m && <P style={styles.noticeText}>{m}</P>}
      {l && <LinkText onPress={() => void links.open(l)}>{t('btn_readmore', 'Läs mer')}</LinkText>}
    </View>
  );
}

/** The welcome for somebody who isn't signed in. */
export const Start = memo(function Start({ loginnotice, setOpen, isOpening }: Props) {
  const t = useTexts('login.splashscreen');
  // `minHeight` makes the column at least `height` tall, which centres a short page. A notice can
  // make it taller, so scrolling depends on it.
  return (
    <ScrollView scrollEnabled={!!loginnotice} contentContainerStyle={styles.column}>
      <Image
        source={require('@/assets/img/signin/kvintora.png')}
        accessible
        accessibilityLabel="Kvintora"
        contentFit="contain"
        style={styles.logo}
      />
      <H1 white>{t('headline', 'Välkommen till Kvintora!')}</H1>
      <P white style={styles.subline}>
        {t(
          'subline',
          'Vi måste veta att du är du så att din röst betyder något. Skapa ett konto eller logga in nedan.',
        )}
      </P>
      {loginnotice && <Notice {...loginnotice} />}
      <Button
        shadow={baseColors.pink}
        style={styles.login}
        isBusy={isOpening}
        onPress={() => setOpen(true)}
      >
        {t('btn_login', 'Logga in')}
      </Button>
      <LocaleSelector />
      <Image
        source={require('@/assets/img/signin/brakko.png')}
        accessible
        accessibilityLabel="Brakko"
        contentFit="contain"
        style={styles.maker}
      />
    </ScrollView>
  );
});

/**
 * `maker` keeps a ratio of 77 to 43: a width of 50 gives 50 * 43 / 77, about 27.9. A new width
 * must go into both places.
 */
const styles = StyleSheet.create({
  column: {
    minHeight: height,
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(24),
    padding: rel(24),
  },
  logo: { width: 120, height: 120 },
  subline: { maxWidth: rel(400), fontSize: rel(18), lineHeight: rel(25) },
  notice: {
    width: '100%',
    maxWidth: rel(400),
    padding: rel(18),
    gap: rel(6),
    borderRadius: rel(16),
    backgroundColor: 'white',
  },
  noticeHeadline: { textAlign: 'center', fontSize: rel(18), color: baseColors.black },
  noticeText: { fontSize: rel(16), lineHeight: rel(22) },
  login: {
    backgroundColor: 'white',
    fontSize: rel(20),
    paddingVertical: rel(4),
    paddingHorizontal: rel(32),
  },
  maker: { width: 50, height: (50 * 43) / 77, pointerEvents: 'none' },
});
