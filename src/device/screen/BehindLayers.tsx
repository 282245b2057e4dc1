import { useContext, useId, useMemo, useSyncExternalStore, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { openLayers, Surroundings } from './openLayers';

/**
 * Fills its parent, and keeps a screen reader from its children while a modal layer is open outside
 * it: Android knows no modal views, and iOS hides only a layer's siblings. So whatever layer may
 * open outside has to lie above it.
 */
export function BehindLayers({ children }: { children: ReactNode }) {
  const id = useId();
  const outer = useContext(Surroundings);
  const around = useMemo(() => [...outer, id], [outer, id]);
  const isCovered = useSyncExternalStore(openLayers.subscribe, () => openLayers.isAnyOutside(id));
  return (
    // Never flattened away, or its children would move to another parent as it is covered.
    <View collapsable={false} aria-hidden={isCovered} style={styles.fill}>
      <Surroundings value={around}>{children}</Surroundings>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
