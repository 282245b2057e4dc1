/*
 * Puts a `Boundary` around the children and hands it a `FailureCard` as the fallback. When a child
 * throws while drawing, `Boundary` reports the error, calls `onError` and shows the card. It stays
 * until `resetKey` gets another value, for example 2 after 1. The button only calls `onLeave`, so
 * the caller must change the key or remove the boundary.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Button } from '../controls/Button';
import { Image } from '../pictures/Image';
import { RenderBackground } from '../pictures/RenderBackground';
import { Text } from '../text/Text';
import { Boundary } from './Boundary';

interface Props {
  children?: ReactNode;
  onError?: () => void;
  /** After an error, the children are drawn again when this changes. */
  resetKey?: unknown;
  /** Adds a button below the message, with which the viewer can leave. */
  onLeave?: () => void;
}

/**
 * If this card throws, its own boundary can't help: React passes the error to the next boundary
 * above.
 */
function FailureCard({ onLeave }: Props) {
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
      {onLeave && (
        <Button style={styles.leave} onPress={onLeave}>
          {t('leave', 'Gå vidare')}
        </Button>
      )}
    </RenderBackground>
  );
}

/** Shows a message in place of children that can't be drawn. */
export function ErrorBoundary({ onLeave, ...rest }: Props) {
  // The card's element is made at each draw, but its hooks and pictures run only once `Boundary`
  // shows it.
  return <Boundary fallback={<FailureCard onLeave={onLeave} />} {...rest} />;
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  card: { width: '80%', height: 300, borderRadius: 20, backgroundColor: 'white' },
  headline: { fontFamily: 'Kanto-Bold', fontSize: 20, lineHeight: 25, textAlign: 'center' },
  body: { fontFamily: 'Kanto-Regular', fontSize: 18, lineHeight: 25, textAlign: 'center' },
  leave: { marginTop: 24, minWidth: 180, backgroundColor: 'white', color: 'black' },
  robot: { height: rel(120), aspectRatio: 1 },
});
