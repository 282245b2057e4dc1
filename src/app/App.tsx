/*
 * Starts the app and draws its outermost layers. Loading the module already sets work going that
 * needs no screen: crash reports, the former page, token renewals, sign-ins and storing the state.
 * `ready` joins the restored state with the fonts, and `Ready` holds back the router and all views
 * below it until then. `App` then draws either the gallery or the app proper, inside one store and
 * one last boundary.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StatusBar, StyleSheet } from 'react-native';

import { fonts } from '@/assets/fonts';
import { followRenewals } from '@/backend/http/tokenPairs';
import { screenFailed } from '@/core/life/appEvents';
import { StoreProvider } from '@/core/store/StoreProvider';
import { KeyboardRoot } from '@/device/keyboard/KeyboardRoot';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { loadFonts } from '@/device/screen/loadFonts';
import { foreground } from '@/device/system/foreground';
import { startOptions } from '@/device/system/startOptions';
import { GestureRoot } from '@/device/touch/GestureRoot';
import { NoticeView } from '@/frame/banners/NoticeView';
import { Prompt } from '@/frame/prompt/Prompt';
import { Root } from '@/frame/Root';
import { touchWatcher } from '@/ui/controls/touches';
import { lateView } from '@/ui/lateView';
import { Boundary } from '@/ui/status/Boundary';
import { Loader } from '@/ui/status/Loader';
import { AppRouter } from './AppRouter';
import { LastBoundary } from './LastBoundary';
import { askForPush } from './pushMessages';
import { reportCrashes } from './reportCrashes';
import { followSignIns } from './start/followSignIns';
import { restartWhenReplaced } from './start/restartWhenReplaced';
import { restartWhenResized } from './start/restartWhenResized';
import { openFormerPage } from './start/samePage';
import { persistence, store } from './start/withoutScreen';

// Must come first, so that failures of the code below are reported too.
reportCrashes();

/**
 * Fonts that fail to load count as done, so they can't keep the app from starting.
 */
const ready = Promise.all([persistence.restored, loadFonts(fonts).catch(() => undefined)]);

persistence.restored.then(openFormerPage).catch(() => {});

// `LastBoundary` tells `screenFailed` of the faults that reach it, so a crash is noted even when
// no other view is left.
screenFailed.add(() => void persistence.noteCrash());

followRenewals(persistence.restored);
followSignIns(store, persistence);

// The system may end an app in the background without warning, so store the state now.
foreground.subscribe((state) => {
  // Any state but 'active' counts, not just the background.
  if (state !== 'active') void persistence.flush();
});

const SignedInApp = lateView(() => import('./SignedInApp'), 'SignedInApp');

// Read the variable itself, not `build.environment`. Only then can the bundler remove the gallery
// from a released build.
const Gallery =
  process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live' && startOptions.gallery !== null
    ? lateView(() => import('./AppGallery'), 'default')
    : null;

/**
 * Each mount begins empty, even if `ready` resolved long ago, because a promise answers only in a
 * later microtask.
 */
function Ready({ children }: { children: ReactNode }) {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    void ready.then(() => setReady(true));
  }, []);
  return isReady ? children : null;
}

export function App() {
  useEffect(() => void askForPush(), []);
  // What this call and the next return goes to React as the clean-up. `askForPush` has `void`
  // instead, since an effect must not return a promise.
  useEffect(() => restartWhenResized(persistence), []);
  useEffect(() => restartWhenReplaced(persistence), []);
  // `LastBoundary` stands above the store and the router, so it catches their faults too, and its
  // fallback must do without both. `NoticeView` has a boundary of its own, so a fault in a notice
  // leaves the screens standing.
  return (
    <GestureRoot style={styles.app} {...touchWatcher}>
      <StatusBar hidden />
      <LastBoundary keep={persistence.flush}>
        <StoreProvider store={store}>
          <Ready>
            <AppRouter>
              {Gallery ? (
                <Gallery />
              ) : (
                <BehindLayers>
                  <KeyboardRoot>
                    <Root onNear={SignedInApp.fetchAhead}>
                      <SignedInApp />
                    </Root>
                  </KeyboardRoot>
                  <Boundary>
                    <NoticeView />
                  </Boundary>
                  <Loader />
                </BehindLayers>
              )}
              <Prompt />
            </AppRouter>
          </Ready>
        </StoreProvider>
      </LastBoundary>
    </GestureRoot>
  );
}

const styles = StyleSheet.create({ app: { flex: 1 } });
