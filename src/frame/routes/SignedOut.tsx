/*
 * Tells the viewer, in one white line on a dark screen, that they aren't signed in.
 */
import { StyleSheet, View } from 'react-native';

import { H2 } from '@/ui/textStyles';

export function SignedOut() {
  return (
    <View style={styles.screen}>
      <H2 white>Du är inte inloggad</H2>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: '#0E1340' },
});
