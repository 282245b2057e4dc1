import { useContext, useId, useMemo, useSyncExternalStore, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { openLayers, Surroundings } from './openLayers';

/**
 * Fills its parent, and hides its children from screen readers while a modal layer is open outside
 * of it. Android has no modal views, and iOS hides only a layer's siblings. Such a layer must be
 * drawn above this view.
 */
export function BehindLayers({ children }: { children: ReactNode }) {
  const id = useId();
  const outer = useContext(Surroundings);
  const around = useMemo(() => [...outer, id], [outer, id]);
  const isCovered = useSyncExternalStore(openLayers.subscribe, () => openLayers.isAnyOutside(id));
  return (
    // React Native may not remove this view, or its children would get another parent when it is
    // covered.
    <View collapsable={false} aria-hidden={isCovered} style={styles.fill}>
      <Surroundings value={around}>{children}</Surroundings>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
