/*
 * Shows the terms in a sheet that rises from the bottom of the screen, in two variants. As a
 * question it has a headline above the text, and as mere reading matter it has none. The prompt's
 * buttons decide how the viewer can leave: each goes through `press`, which also closes the
 * prompt.
 */
import { StyleSheet, View } from 'react-native';

import { height, insets, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Button } from '@/signin/parts/Button';
import { TermsMinimalView } from '@/signin/parts/TermsMinimalView';
import { baseColors } from '@/ui/colorStyles';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { H2, P } from '@/ui/text/textStyles';
import type { PromptProps } from './PromptProps';

/**
 * The terms of use, to read or to accept. Going back never closes this sheet, because new terms
 * need an answer.
 */
export function TermsSheet({ prompt, press }: PromptProps) {
  const t = useTexts('messages.messages');
  // The other type that leads here is `terms_special`, for terms opened only to be read. It drops
  // the headline and the button's angle, and centres the button's label instead.
  const isQuestion = prompt.type === 'terms';
  // The order of the buttons matters: the first becomes the large button and the rest become
  // underlined links below it. With no buttons, `answer` is undefined and neither kind is drawn.
  const [answer, ...others] = prompt.children || [];
  return (
    <ModalLayer name={t('terms_name', 'Användarvillkor')} style={styles.veil}>
      <View style={styles.sheet}>
        {isQuestion && (
          <H2 style={styles.headline}>
            {t(
              'terms_updated',
              'Vi har uppdaterat våra användarvillkor. När du har läst igenom texten kan du välja ett av alternativen nedan.',
            )}
          </H2>
        )}
        <TermsMinimalView />
        {answer && (
          <Button
            label={answer.text}
            onPress={() => press(answer)}
            color="#282623"
            tcolor="white"
            angleRight={isQuestion}
            style={!isQuestion && styles.centred}
          />
        )}
        {others.map((button, index) => (
          <P key={index} role="link" onPress={() => press(button)} style={styles.link}>
            {button.text}
          </P>
        ))}
      </View>
    </ModalLayer>
  );
}

/**
 * The sheet takes nine tenths of the height, so 720 of 800, and the veil shows above it. The
 * bottom inset is added to the padding to keep the last link clear of the system's own area.
 */
const styles = StyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  sheet: {
    height: 0.9 * height,
    alignItems: 'center',
    paddingTop: rel(32),
    paddingHorizontal: rel(24),
    paddingBottom: rel(24) + insets.bottom,
    borderTopLeftRadius: rel(28),
    borderTopRightRadius: rel(28),
    backgroundColor: 'white',
  },
  headline: {
    width: '100%',
    marginBottom: rel(20),
    fontSize: rel(24),
    lineHeight: rel(30),
    textAlign: 'left',
    color: baseColors.black,
  },
  centred: { justifyContent: 'center' },
  link: {
    marginVertical: rel(20),
    fontSize: rel(16),
    lineHeight: rel(20),
    textDecorationLine: 'underline',
  },
});
