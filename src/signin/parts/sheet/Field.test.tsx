import { act, render } from '@testing-library/react-native';

import { playedKeyboard, playFields } from '@/app/testing/phone/keyboard';
import { pass } from '@/app/testing/waiting';
import { CodeInput } from '@/ui/fields/CodeInput';
import { Field } from './Field';

beforeAll(playFields);
beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['a field', () => <Field open label="E-post" isWrong={false} />],
  ['a code', () => <CodeInput open nr={6} />],
])('%s opens the keyboard, and takes it along', async (_, field) => {
  const isOpen = async () => {
    await act(() => pass(100));
    return playedKeyboard.height > 0;
  };
  const { unmount } = render(field());
  expect(await isOpen()).toBe(true);
  unmount();
  expect(await isOpen()).toBe(false);
});
