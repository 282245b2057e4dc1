import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { DEFAULTS } from '@/core/settings/defaults';
import { rel, width } from '@/core/deviceMetrics';
import { rnd } from '@/core/values/numbers';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { createListeners } from '@/device/createListeners';
import { ClipView } from '@/device/video/ClipView';
import { startOptions } from '@/device/system/startOptions';
import { lateView } from '../lateView';
import { useTimeout } from '../useTimeout';
import { Blink, Fill } from './loaderMotion';
import { loadingLines } from './loadingLines';
import { H3 } from '../text/textStyles';

const BusyHeart = lateView(() => import('../heart/BusyHeart'), 'BusyHeart', { meanwhile: null });

const COLOURS = ['#0AAAE1', '#8250A0', '#EB3791', '#D70A8C', '#FFA000'];
const LAST_STEP = 6;
const BAR = width * 0.8;
const RADIUS = 5;
const LINE_TIME = 1500;

/**
 * Whether the start-up screen covers the app. It stays until the app is ready and, except in
 * browser tests, for at least `loadingScreen` seconds.
 */
export function useIsStarting(): boolean {
  const isReady = useAppSelector(({ life }) => life.appReady);
  const [isIntro, setIntro] = useState(!isReady && startOptions.waits);
  useTimeout(() => setIntro(false), isIntro ? DEFAULTS.timed.loadingScreen * 1000 : null);
  return !isReady || isIntro;
}

function Bar({ colour }: { colour: string }) {
  const step = useAppSelector(({ life }) => life.progress_step);
  // The steps may be reported out of order, but the bar must never become shorter.
  const [reached, setReached] = useState(step);
  if (step > reached) setReached(step);
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={LAST_STEP}
      aria-valuenow={step}
      style={styles.track}
    >
      <Fill width={(reached / LAST_STEP) * BAR} colour={colour} radius={RADIUS} />
    </View>
  );
}

const anyLine = () => ({ line: rnd(0, loadingLines.length - 1) });

function Line({ isOver }: { isOver: boolean }) {
  const t = useTexts('loader.random');
  const [turn, setTurn] = useState(anyLine);
  useEffect(() => {
    if (isOver) return;
    const timer = setInterval(() => setTurn(anyLine()), LINE_TIME);
    return () => clearInterval(timer);
  }, [isOver]);
  const { line } = turn;
  return (
    <Blink turn={isOver ? undefined : turn}>
      <H3 white>
        {isOver ? t('lets_do_it', 'Nu kör vi!') : t(`loading_line${line + 1}`, loadingLines[line])}
      </H3>
    </Blink>
  );
}

function StartScreen() {
  const isLastStep = useAppSelector(({ life }) => life.progress_step >= LAST_STEP);
  const [isOver, setOver] = useState(false);
  const [colour] = useState(() => COLOURS[rnd(0, COLOURS.length - 1)]);
  useTimeout(() => setOver(true), isLastStep ? 3000 : null);
  return (
    <View style={[styles.screen, styles.black]}>
      {/* Browser tests start without pauses: the clip would have no time to show anything. */}
      {startOptions.waits && (
        <ClipView
          source={require('@/assets/intro/intro.mp4')}
          style={styles.clip}
          isFading={isLastStep}
          playsOn
        />
      )}
      <View style={styles.bottom}>
        <Bar colour={colour} />
        <Line isOver={isOver} />
      </View>
    </View>
  );
}

const Veil = () => (
  <View style={[styles.screen, styles.busy]}>
    <BusyHeart size={160} />
  </View>
);

let pagesWithBar = 0;
const barMoved = createListeners<void>();

/**
 * Covers the page while the viewer must wait. Draw it before the app's bar, so that the bar lies
 * above it and can still be used.
 */
export function PageLoader() {
  const isBusy = useAppSelector(({ life }) => life.loader);
  useLayoutEffect(() => {
    const add = (pages: number) => {
      pagesWithBar += pages;
      barMoved.tell();
    };
    add(1);
    return () => add(-1);
  }, []);
  return isBusy && <Veil />;
}

/**
 * Covers the app while it starts. Later it also covers the page while the viewer must wait, but
 * only if the page lacks the app's bar. On pages with the bar, `PageLoader` does that.
 */
export function Loader() {
  const hasBar = useSyncExternalStore(barMoved.add, () => pagesWithBar > 0);
  const isBusy = useAppSelector(({ life }) => life.loader) && !hasBar;
  const hasTexts = useAppSelector(({ life }) => life.langInitialized !== false);
  const isStarting = useIsStarting();

  if (!isStarting && !isBusy) return null;
  if (!hasTexts) return <View style={[styles.screen, styles.black]} />;
  if (isStarting) return <StartScreen />;
  return <Veil />;
}

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  black: { backgroundColor: 'black' },
  busy: { backgroundColor: 'rgba(255, 255, 255, 0.5)' },
  clip: { width: '100%', aspectRatio: 0.8, transform: [{ translateY: -rel(100) }] },
  bottom: { position: 'absolute', bottom: 100, alignItems: 'center', gap: rel(20) },
  track: {
    width: BAR,
    height: 10,
    borderRadius: RADIUS,
    overflow: 'hidden',
    backgroundColor: '#4A4A4A',
  },
});
