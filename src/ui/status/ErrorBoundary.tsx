import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Image } from '../pictures/Image';
import { RenderBackground } from '../pictures/RenderBackground';
import { Text } from '../text/Text';

function FailureCard() {
  const t = useTexts('startpage.feed_missing');
  return (
    <RenderBackground style={styles.centred}>
      <View style={[styles.card, styles.centred]}>
        <Text role="heading" style={styles.headline}>
          {t('headline', 'Nämen!')}
        </Text>
        <Text style={styles.body}>
          {t('body', 'Ett oväntat fel har inträffat,\nvänligen försök igen.')}
        </Text>
        <Image source={require('@/assets/img/robot/confounded.png')} style={styles.robot} />
      </View>
    </RenderBackground>
  );
}

/** Shows a card in place of children that can't be drawn; the rest of the screen lives on. */
export class ErrorBoundary extends Component<{ children?: ReactNode }, { hasError: boolean }> {
  state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  render() {
    return this.state.hasError ? <FailureCard /> : this.props.children;
  }
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  card: { width: '80%', height: 300, borderRadius: 20, backgroundColor: 'white' },
  headline: { fontFamily: 'Kanto-Bold', fontSize: 20, lineHeight: 25, textAlign: 'center' },
  body: { fontFamily: 'Kanto-Regular', fontSize: 18, lineHeight: 25, textAlign: 'center' },
  robot: { height: rel(120), aspectRatio: 1 },
});
