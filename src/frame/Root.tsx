import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { startPrefetching } from '@/device/late/late';
import { backgroundLogin, setNotLoggedIn } from '@/signin/state/session/backgroundLogin';
import { SignInView } from '@/signin/welcome/SignInView';
import { RenderBackground } from '@/ui/pictures/RenderBackground';
import { openLinkInbox } from './checkIn/linkInbox';
import { NetherView } from './NetherView';

interface Props {
  /** The app of a signed-in viewer. */
  children: ReactNode;
  /** Loads the code of `children`. Called as soon as somebody is signed in. */
  onNear: () => unknown;
}

/** Decides what the viewer sees after the start-up. */
export function Root({ children, onNear }: Props) {
  const dispatch = useDispatch();
  const isLoading = useAppSelector(({ life }) => life.appLoading);
  const isReady = useAppSelector(({ life }) => life.appReady && life.langInitialized !== false);
  const isSignedIn = useAppSelector((state) => !!currentUser(state));
  const isSetAside = useAppSelector(({ user }) => !!user.lastUserId);
  const isRefused = useAppSelector(
    ({ life }) => !!life.prompt && life.prompt === life.startLogin.refusal,
  );

  useEffect(() => {
    if (isLoading) return;
    void dispatch(isSignedIn ? backgroundLogin() : setNotLoggedIn());
    // eslint-disable-next-line react-hooks/exhaustive-deps -- decided once, when loading ends
  }, [isLoading]);

  // While nobody is signed in, the code of `children` can wait: the sign-in screen comes first.
  useEffect(() => {
    if (isSignedIn) onNear();
  }, [isSignedIn, onNear]);

  useEffect(() => {
    if (!isLoading && isReady) startPrefetching();
  }, [isLoading, isReady]);

  useEffect(() => openLinkInbox(), []);

  if (isLoading || !isReady) return null;
  if (isSetAside) return <NetherView />;
  // Show nothing but the prompt, which leads to the error screen.
  if (isRefused) return <RenderBackground />;
  if (isSignedIn) return children;
  return (
    <View role="main" style={styles.page}>
      <SignInView />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
