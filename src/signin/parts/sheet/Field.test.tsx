import { act, render } from '@testing-library/react-native';
import { TextInput } from 'react-native';

import { CodeInput } from '@/ui/fields/CodeInput';
import { Field } from './Field';

jest.mock('@/device/keyboard/keyboard', () => ({}));

let due: (() => void)[] = [];
const frame = () => act(() => due.splice(0).forEach((call) => call()));

beforeEach(() => {
  jest
    .spyOn(globalThis, 'requestAnimationFrame')
    .mockImplementation((call) => due.push(() => call(0)));
  jest.spyOn(globalThis, 'cancelAnimationFrame').mockImplementation(() => void (due = []));
});

// Android obeys before it mounts what was drawn since its last frame, and a frame may begin at once.
test.each([
  ['a field', () => <Field open label="E-post" isWrong={false} />],
  ['a code', () => <CodeInput open nr={6} />],
])("%s opens Android's keyboard once the system has it", (_, field) => {
  const focus = jest.spyOn(TextInput.prototype, 'focus').mockClear();
  const { unmount } = render(field());
  frame();
  expect(focus).not.toHaveBeenCalled();
  frame();
  expect(focus).toHaveBeenCalledTimes(1);
  unmount();

  render(field()).unmount();
  frame();
  frame();
  expect(focus).toHaveBeenCalledTimes(1);
});
