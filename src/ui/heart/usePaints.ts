import { useEffect, useRef } from 'react';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';

import { heartTriangles } from '@/assets/heartTriangles';
import { juryColors } from '../colorStyles';
import { flash } from './flash';
import { mixedShades, type Shades } from './mixedShades';
import { paintOf } from './paintOf';

const RESTART = 100;

const each = <Paint>(shades: Shades, make: (color: string) => Paint) =>
  heartTriangles.map(({ shade }) => make(shades[shade]));

/**
 * The colours of the heart's triangles. The heart flashes when it takes on the colours of a viewer
 * group.
 */
export function usePaints(jury: number): SharedValue<string[]> {
  const paints = useSharedValue(each(mixedShades, (color) => color));
  const shown = useRef([...mixedShades]);
  const isFirst = useRef(true);

  useEffect(() => {
    // The viewer group may change several times in a row, while somebody scrolls through the birth
    // years. Then only the last change makes the heart flash.
    const delay = isFirst.current ? 0 : RESTART;
    isFirst.current = false;
    const shades = juryColors(jury).heart;
    if (!shades) {
      shown.current = [...mixedShades];
      return;
    }
    const colors = each(shown.current, paintOf);
    return flash(shades, delay, {
      paint: (triangle, color) => (colors[triangle] = paintOf(color)),
      show: () => paints.set([...colors]),
      settle: (shade, color) => (shown.current[shade] = color),
    });
  }, [jury, paints]);

  // If the viewer group changes during a flash, the flash stops, and some triangles would stay
  // white. So paint all triangles again. Their colours come from `shown`, which never has the white
  // of a flash.
  useEffect(() => {
    paints.set(each(shown.current, paintOf));
  });
  return paints;
}
