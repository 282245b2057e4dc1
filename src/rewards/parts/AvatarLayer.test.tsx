/*
 * Renders AvatarLayer with small svg drawings to check that gradients stay separate between
 * pictures and that a failed download is tried again. The tree is searched as JSON text.
 */
import { act, render } from '@testing-library/react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { AvatarLayer } from './AvatarLayer';

/** A drawing as the service has it. All drawings give their gradient the same id. */
const drawing = (colour: string) => ({
  fileName: `hat-${colour}`,
  zIndex: 1,
  file:
    `<svg viewBox="0 0 9 9"><linearGradient id="linear-gradient"><stop stop-color="${colour}"/>` +
    '</linearGradient><path d="M0 0h9v9z" fill="url(#linear-gradient)"/></svg>',
});

test('drawings on one page don’t share their colours', async () => {
  const { toJSON } = await render(
    <>
      <AvatarLayer asset={drawing('#f00')} size={9} />
      <AvatarLayer asset={drawing('#00f')} size={9} />
    </>,
  );
  const picture = JSON.stringify(toJSON());
  const named = [...picture.matchAll(/"name":"([^"]*linear-gradient)"/g)].map(([, name]) => name);
  const used = [...picture.matchAll(/"brushRef":"([^"]+)"/g)].map(([, name]) => name);
  // Two different names show that the ids were made unique. The second check shows that each shape
  // still refers to the gradient of its own drawing.
  expect(new Set(named).size).toBe(2);
  expect(used).toEqual(named);
});

test('a drawing that a busy service can’t give comes with a later try', async () => {
  jest.useFakeTimers();
  // Taken in order: the first request fails, the second gets the drawing.
  const answers = [{ status: 503 }, { body: drawing('#0f0').file }];
  startFakeServices(() => answers.shift()!);
  // Has no `file`, so the layer must fetch the drawing from `uri`.
  const asset = { fileName: 'cap', uri: 'https://avatars.example/cap.svg', zIndex: 1 };
  const { toJSON } = await render(<AvatarLayer asset={asset} size={9} />);
  await act(() => pass(60_000));
  expect(JSON.stringify(toJSON())).toContain('linear-gradient');
  // The fake timers would otherwise stay on for later tests in this file.
  jest.useRealTimers();
});
