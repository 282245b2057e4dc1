import { useEffect, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

const DURATION = 300;

/** For something that slides in and out: a value from 0 to 1, and whether any of it shows. */
export function useSlide(isOpen: boolean) {
  const progress = useSharedValue(0);
  const [isDrawn, setDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setDrawn(true);
  useEffect(() => {
    if (!isDrawn) return;
    progress.set(withTiming(isOpen ? 1 : 0, { duration: DURATION }));
    if (isOpen) return;
    const timer = setTimeout(() => setDrawn(false), DURATION);
    return () => clearTimeout(timer);
  }, [progress, isOpen, isDrawn]);
  return { progress, isDrawn };
}
