/*
 * Renders `Connection` on a simulated phone and counts two things: the requests that it sends, and
 * the calls that tell of a return.
 */
import { render } from '@testing-library/react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { changeLife } from '@/app/testing/phone/life';
import { reportNetwork } from '@/app/testing/phone/network';
import { phoneRests } from '@/app/testing/phone/phone';
import { onReconnection } from '@/core/life/reconnections';
import { globalStore } from '@/core/store/globalStore';
import { Connection } from './Connection';

const isConnected = () => globalStore.getState().life.isConnected;

test('an Android phone in a pocket asks for nothing when its connection comes and goes', async () => {
  const sent = startFakeServices(() => new TypeError('Network request failed'));
  const loadAgain = jest.fn();
  onReconnection(loadAgain);
  render(<Connection />);
  await phoneRests();
  reportNetwork(true);
  changeLife('background');
  // In the background each report only overwrites `missed`, so just the last one, `false`, is left
  // for the return.
  for (const next of [false, true, false, true, false]) reportNetwork(next);
  await phoneRests();
  expect([sent.length, loadAgain.mock.calls.length]).toEqual([0, 0]);

  // When the app is in front again, it asks a server whether there is a connection.
  changeLife('active');
  // That `false` now reaches `hear`, which probes at once. The request fails, so the `true` below
  // ends a real gap and counts as one return.
  await phoneRests();
  expect(sent).toHaveLength(1);
  reportNetwork(true);
  expect(isConnected()).toBe(true);
  expect(loadAgain).toHaveBeenCalledTimes(1);
});
