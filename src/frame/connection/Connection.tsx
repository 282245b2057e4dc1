import { useEffect } from 'react';

import { send } from '@/backend/http/send';
import { isAsleep, noteReconnection, onReturn } from '@/core/life/reconnections';
import { build } from '@/core/settings/build';
import { globalStore } from '@/core/store/globalStore';
import { connectionState } from '@/core/life/lifeActions';
import { network } from '@/device/network/network';
import { sendOwedLogin } from '@/signin/state/session/startLogin';
import { watchConnection } from './watchConnection';

const probe = () =>
  send(build.probeAddress, { cache: 'no-store' }).then(
    ({ status }) => status === 200,
    () => false,
  );

function report(isConnected: boolean) {
  globalStore.dispatch(connectionState(isConnected));
  if (isConnected) void globalStore.dispatch(sendOwedLogin());
}

/** Follows the network, and sends what had to wait for it. It draws nothing. */
export function Connection() {
  useEffect(() => {
    const { hear, stop } = watchConnection({ probe, report, onReturn: noteReconnection });
    /**
     * What the phone last reported about the connection while the app was in the background. It
     * counts only when the app returns, because until then no screen loads anything.
     */
    let missed: boolean | undefined;
    const ends = [
      network.subscribe((isConnected) => {
        if (isAsleep()) missed = isConnected;
        else hear(isConnected);
      }),
      onReturn(() => {
        const last = missed;
        missed = undefined;
        if (last !== undefined) hear(last);
      }),
    ];
    // The connection may have gone during the start, when nobody listened.
    void network.connected().then((isConnected) => {
      if (!isConnected) hear(false);
    });
    return () => {
      ends.forEach((end) => end());
      stop();
      // An error screen may take this component's place. Then nobody hides the offline card any
      // more, so hide it now.
      globalStore.dispatch(connectionState(true));
    };
  }, []);
  return null;
}
