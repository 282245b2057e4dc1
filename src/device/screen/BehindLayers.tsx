import { useContext, useId, useMemo, useSyncExternalStore, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { openLayers, Surroundings } from './openLayers';

/**
 * Fills its parent, and hides its children from screen readers while a modal layer is open outside
 * of it. The system doesn't do that by itself: Android ignores `aria-modal`, and iOS hides only a
 * layer's siblings. All layers outside must be drawn above this view.
 */
export function BehindLayers({ children }: { children: ReactNode }) {
  const id = useId();
  const outer = useContext(Surroundings);
  const around = useMemo(() => [...outer, id], [outer, id]);
  const isCovered = useSyncExternalStore(openLayers.subscribe, () => openLayers.isAnyOutside(id));
  return (
    // By default, a view that only arranges others gets no native view, but it gets one while
    // `aria-hidden` is true. So without `collapsable={false}`, the children would move to another
    // native parent whenever a layer opens or closes, and a field among them could lose the focus.
    <View collapsable={false} aria-hidden={isCovered} style={styles.fill}>
      <Surroundings value={around}>{children}</Surroundings>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
