import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { screenFailed } from '@/core/life/appEvents';
import { textsOf } from '@/core/texts/texts';
import { Button } from '@/ui/controls/Button';
import { Boundary } from '@/ui/status/Boundary';
import { Text } from '@/ui/text/Text';
import { emptyScreen, restartApp } from './start/restartApp';

interface Props {
  /** Stores the state on the device, so that a restart loses no hearts. */
  keep: () => Promise<void>;
}

/** Reads no state and shows no picture, because either may have caused the fault. */
function StartAnew({ keep }: Props) {
  const t = textsOf('startpage.feed_missing');
  const [isRestarting, setRestarting] = useState(false);
  const startAnew = () => {
    setRestarting(true);
    void restartApp(keep).finally(() => setRestarting(false));
  };
  return (
    <View style={styles.screen}>
      <Text role="heading" style={[styles.text, styles.headline]}>
        {t('headline', 'Nämen!')}
      </Text>
      <Text style={styles.text}>
        {t('body', 'Ett oväntat fel har inträffat,\nvänligen försök igen.')}
      </Text>
      <Button
        style={{ ...styles.button, opacity: isRestarting ? 0.5 : 1 }}
        disabled={isRestarting}
        onPress={startAnew}
      >
        {t('restart', 'Starta om')}
      </Button>
    </View>
  );
}

/**
 * Wraps everything, so that no fault leaves a blank page. Only `restartApp` may empty the screen,
 * just before the restart.
 */
export function LastBoundary({ keep, children }: Props & { children: ReactNode }) {
  const [isEmpty, setEmpty] = useState(false);
  useEffect(() => emptyScreen.add(setEmpty), []);
  if (isEmpty) return <View style={styles.screen} />;
  return (
    <Boundary fallback={<StartAnew keep={keep} />} onError={screenFailed.tell}>
      {children}
    </Boundary>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    backgroundColor: '#0E1340',
  },
  text: { color: 'white', fontSize: 18, lineHeight: 25, textAlign: 'center' },
  headline: { fontFamily: 'Kanto-Bold', fontSize: 24, lineHeight: 30 },
  button: { marginTop: 8, minWidth: 180, backgroundColor: 'white', color: '#0E1340' },
});
