import { useEffect } from 'react';

import { send } from '@/backend/http/send';
import { noteReconnection } from '@/core/life/reconnections';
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

/** Follows the network, and what is owed to it. It draws nothing. */
export function Connection() {
  useEffect(() => {
    const { hear, stop } = watchConnection({ probe, report, onReturn: noteReconnection });
    const unsubscribe = network.subscribe(hear);
    // It may have gone while the app was starting, when nobody listened.
    void network.connected().then((isConnected) => {
      if (!isConnected) hear(false);
    });
    return () => {
      unsubscribe();
      stop();
      // Nobody would take the offline card from the error screen that may follow.
      globalStore.dispatch(connectionState(true));
    };
  }, []);
  return null;
}
