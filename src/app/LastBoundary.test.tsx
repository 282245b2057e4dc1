import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { refreshToken } from '@/backend/http/renewal';
import { restart } from '@/device/system/restart';
import { LastBoundary } from './LastBoundary';
import { restartApp } from './start/restartApp';
import { signIn, startFakeServices, type Answer } from './testing/fakeServices';
import { heldBack, pass } from './testing/waiting';

jest.mock('@/device/system/restart', () => ({ restart: jest.fn() }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(restart).mockReset();
});
afterEach(() => jest.useRealTimers());

test('the code restarts below an empty screen, which the app fills again if it can not', async () => {
  const seen: string[] = [];
  const note = (step: string) =>
    seen.push(`${step} ${screen.queryByText('app') ? 'app' : 'empty'}`);
  const refusal = heldBack();
  jest.mocked(restart).mockImplementation(() => {
    note('restart');
    return refusal.answer;
  });
  const keep = async () => void note('keep');
  render(
    <LastBoundary keep={keep}>
      <Text>app</Text>
    </LastBoundary>,
  );
  act(() => {
    void restartApp(keep);
    void restartApp(keep);
  });
  await act(() => pass(100));
  await act(() => pass(1000));
  expect(seen).toEqual(['keep empty', 'restart empty']);
  await act(async () => refusal.release());
  expect(screen.getByText('app')).toBeTruthy();
});

test('after a fault above every screen, the app can be restarted though its storage is silent', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Broken = () => {
    throw new Error('Broken.');
  };
  render(
    <LastBoundary keep={() => new Promise(() => {})}>
      <Broken />
    </LastBoundary>,
  );
  fireEvent.press(screen.getByText('Starta om'));
  await act(() => pass(6000));
  expect(restart).toHaveBeenCalledTimes(1);
});

test('a restart waits for new tokens, because the old ones have ended, and the screen stays', async () => {
  const renewal = heldBack<Answer>();
  startFakeServices(() => renewal.answer);
  signIn();
  void refreshToken().catch(() => {});
  render(
    <LastBoundary keep={async () => {}}>
      <Text>app</Text>
    </LastBoundary>,
  );
  void restartApp(async () => {});
  await act(() => pass(28_000));
  expect(screen.getByText('app')).toBeTruthy();
  expect(restart).not.toHaveBeenCalled();
  renewal.release({ body: { accessToken: 'a', refreshToken: 'b' } });
  await act(() => pass(1500));
  expect(restart).toHaveBeenCalledTimes(1);
});
