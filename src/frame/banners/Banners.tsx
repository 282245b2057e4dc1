import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { insets, useDimensions } from '@/core/deviceMetrics';
import { useAreAwardsDelayed } from '@/core/notices/delayedAwards';
import { dismissNotice, RANK, TROPHY, type Notice } from '@/core/notices/notices';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { sameJson } from '@/core/values/compare';
import { outOfReach, unseen } from '@/device/screen/outOfReach';
import { fingers } from '@/device/touch/fingers';
import { findTrophy } from '@/rewards/state/trophyTree';
import { BORDER, noticeLooks } from './noticeLooks';
import { NoticeItem } from './NoticeItem';
import { whichFit } from './whichFit';

/** The part of the screen that banners may take. */
const SHARE = 1 / 3;

/**
 * Two notices may get the same random `id`, so the key has the text (`mess`) too. All trophies have
 * the same text, but each has its own `tID`.
 */
const keyOf = ({ id, tID, mess }: Notice) => [id, tID, mess].join();

interface SampleProps {
  item: Notice;
  onMeasure: (height: number) => void;
}

/** Draws a banner out of sight, to know its height before it shows. */
function Sample({ item, onMeasure }: SampleProps) {
  const { Content } = noticeLooks[item.type];
  return (
    <View
      onLayout={({ nativeEvent }) => onMeasure(nativeEvent.layout.height)}
      style={[styles.sample, unseen]}
      {...outOfReach}
    >
      <Content item={item} />
    </View>
  );
}

/**
 * As many banners as fit, the most important one on top. The others wait, and so does every new one
 * while a finger is down: it would unfold under the finger.
 */
export function Banners({ stack }: { stack: Notice[] }) {
  const dispatch = useDispatch();
  const { height } = useDimensions();
  const isTouched = useSyncExternalStore(fingers.subscribe, fingers.areDown);
  const [heights, setHeights] = useState<Partial<Record<string, number>>>({});
  const [seen, setSeen] = useState<string[]>([]);
  const [shown, setShown] = useState<string[]>([]);

  const trophies = useAppSelector((state) => state.trophies.achievements);
  const areAwardsDelayed = useAreAwardsDelayed();
  // Leave out banners that can't show yet, or the others would wait for them. These are awards
  // while they are delayed, and trophies whose text and picture aren't loaded yet.
  const sorted = stack
    .filter(({ type }) => !areAwardsDelayed || (type !== TROPHY && type !== RANK))
    .filter(({ type, tID }) => type !== TROPHY || findTrophy(trophies, tID))
    .sort((one, other) => one.prio - other.prio);
  const keys = sorted.map(keyOf);
  const room = height * SHARE - insets.top;
  const { fitting, next } = whichFit({ keys, shown, seen, heights, room });
  const now = isTouched ? shown.filter((key) => keys.includes(key)) : fitting;
  if (!sameJson(now, shown)) setShown(now);

  const measure = (key: string, measured: number) =>
    setHeights((before) => (before[key] === measured ? before : { ...before, [key]: measured }));
  const endTurn = (notice: Notice) => {
    if (notice.timed) dispatch(dismissNotice(notice.id));
    else setSeen((before) => [...new Set([...before, keyOf(notice)])]);
  };
  const waiting = sorted.find((notice) => keyOf(notice) === next);
  return (
    <>
      {sorted
        .filter((notice) => now.includes(keyOf(notice)))
        .map((notice, index) => (
          <NoticeItem
            key={keyOf(notice)}
            item={notice}
            height={heights[keyOf(notice)] ?? 0}
            isTopmost={index === 0}
            onMeasure={(measured) => measure(keyOf(notice), measured)}
            onTimeUp={() => endTurn(notice)}
          />
        ))}
      {waiting && (
        <Sample
          key={next}
          item={waiting}
          onMeasure={(measured) => measure(keyOf(waiting), measured)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  sample: { position: 'absolute', top: 0, left: 0, right: 0, borderBottomWidth: BORDER },
});
