/*
 * Shows the list of questions, a footer with a contact link, and a window with the terms that
 * slides over them. The page owns the state: which answer is open and whether the terms show. The
 * items report presses back to it, and a link inside an answer opens the terms through the
 * `OpenTerms` context. The terms lie beside the page and not inside it, so that they cover the
 * list, the fade and the close button.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { getContentType, TrackView } from '@/backend/accounts/tracking';
import { headRoom, height, isPhone, rel } from '@/core/deviceMetrics';
import { useLinkFollowed } from '@/core/navigation/followLink';
import { useGoBack } from '@/core/navigation/useGoBack';
import { build } from '@/core/settings/build';
import { useTexts } from '@/core/texts/texts';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { cutOff } from '@/device/screen/cutOff';
import { baseColors } from '@/ui/colorStyles';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { H1, H2 } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { FaqItem } from './FaqItem';
import { FaqText, OpenTerms } from './FaqText';
import { readFaq } from './readFaq';
import { TermsView } from './TermsView';
import { useSlide } from './useSlide';

function TermsWindow({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const t = useTexts('faq');
  const { progress, isDrawn } = useSlide(isOpen);
  // Progress 0 puts the window one full height below its place, and 1 puts it in place. With a
  // height of 800, a progress of 0.25 leaves it 600 too low.
  const rising = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - progress.get()) * height }],
  }));
  // This depends on `isDrawn` and not on `isOpen`, so the slide decides when the window leaves the
  // tree. It must stay below the hooks, which have to run in each render.
  if (!isDrawn) return null;
  return (
    <ModalLayer
      as={Animated.View}
      name={t('terms', 'Användarvillkor')}
      isOpen={isOpen}
      onClose={onClose}
      style={[StyleSheet.absoluteFill, rising]}
    >
      <TermsView closeTermsModal={onClose} />
    </ModalLayer>
  );
}

/** The common questions. One answer at a time is open. */
export function FaqView() {
  const t = useTexts('faq');
  const goBack = useGoBack();
  // `readFaq` is passed without a call, so React runs it for the first render only. The list then
  // stays the same, which keeps the indexes used as keys and in `open` valid.
  const [entries] = useState(readFaq);
  // The index of the open answer, or null. A press on the open one sets null, and a press on
  // another replaces the number.
  const [open, setOpen] = useState<number | null>(null);
  const [showsTerms, showTerms] = useState(false);
  useLinkFollowed(() => showTerms(false));
  useEffect(() => TrackView('faq', getContentType('faq')), []);

  const footer = t(
    'footer.link_out',
    'Du hittar fler frågor och svar om Dadaravurov på\n[link ext="{{address}}"]{{shown}}.[/link]',
    { address: build.contactPage, shown: build.contactPage.replace(/^\w+:\/\//, '') },
  );
  return (
    <View style={styles.screen}>
      <BehindLayers>
        <View style={styles.page}>
          <OpenTerms value={() => showTerms(true)}>
            <ScrollView showsVerticalScrollIndicator={false}>
              <View testID="faq" style={styles.column}>
                <View style={styles.top}>
                  <H1 style={styles.headline}>{t('header.headline', 'FAQ')}</H1>
                </View>
                <H2 style={styles.description}>
                  {t('header.desc', 'Här hittar du svar på de vanligaste\nfrågorna om appen.')}
                </H2>
                {entries.map((entry, index) => (
                  <FaqItem
                    key={index}
                    {...entry}
                    isOpen={index === open}
                    onToggle={() => setOpen(index === open ? null : index)}
                    hasVersion={index === entries.length - 1}
                  />
                ))}
                <View style={styles.footer}>
                  <FaqText style={styles.footerText}>{footer}</FaqText>
                </View>
              </View>
            </ScrollView>
          </OpenTerms>
          <View style={styles.fade}>
            <VerticalGradient color={baseColors.white} from={0} to={1} />
          </View>
          <View style={styles.belowFade} />
          <Theme.CloseButton onClickClose={goBack} />
        </View>
      </BehindLayers>
      <TermsWindow isOpen={showsTerms} onClose={() => showTerms(false)} />
    </View>
  );
}

/**
 * Shared by the two strips at the lower edge. They lie over the list, so they must let touches
 * through to the answers beneath. `as const` keeps 'absolute' and 'none' as literal types, which
 * the styles require.
 */
const band = {
  position: 'absolute',
  left: 0,
  right: 0,
  height: rel(50),
  pointerEvents: 'none',
} as const;

/**
 * The strips stack: `belowFade` fills the lowest 50 units in plain white, and `fade` the 50 above.
 * The column's lower padding of 180 is larger than both together, so the footer can be scrolled
 * clear of them.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, ...toTheEdge, ...cutOff, backgroundColor: baseColors.white },
  page: { flex: 1 },
  column: {
    width: '100%',
    maxWidth: 800,
    alignSelf: 'center',
    paddingHorizontal: 20,
    paddingBottom: rel(180),
  },
  top: { height: 0.12 * height + headRoom, justifyContent: 'flex-end', marginBottom: 20 },
  headline: { fontFamily: 'Kanto-Regular', color: baseColors.darkgray },
  description: { marginTop: isPhone ? 20 : 0, marginBottom: 20 },
  footer: { marginTop: rel(20) },
  footerText: { lineHeight: rel(16), textAlign: 'center' },
  fade: { ...band, bottom: rel(50) },
  belowFade: { ...band, bottom: 0, backgroundColor: baseColors.white },
});
