import { useEffect } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { setNotLoggedIn } from '@/app/start/startup';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { backgroundLogin } from '@/signin/state/session/backgroundLogin';
import { SignInView } from '@/signin/welcome/SignInView';
import { RenderBackground } from '@/ui/pictures/RenderBackground';
import { LateContainer, loadContainer } from './LateContainer';
import { NetherView } from './NetherView';

/** Chooses what the viewer sees once the start-up is over. */
export function Root() {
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

  // Somebody signed in needs it next; anybody else may have the sign-in screen first.
  const isContainerNear = isSignedIn || isReady;
  useEffect(() => {
    if (isContainerNear) void loadContainer();
  }, [isContainerNear]);

  if (isLoading || !isReady) return null;
  if (isSetAside) return <NetherView />;
  // Nothing may take the place of the prompt that leads a refused user to the error screen.
  if (isRefused) return <RenderBackground />;
  return isSignedIn ? <LateContainer /> : <SignInView />;
}
