/*
 * Checks which accent a profile gets from its themes, its style and its viewer group, and how a
 * screen's own styles are merged.
 */
import { colorStyles, defaultProfileStyle } from './colorStyles';

const chosen = { main: '#000001', light: '#000002', tx: '#000003', dv: '#000004' };
/**
 * The second number of a style picks the theme. Theme 0 has no colours here, so choosing it gives
 * grey even for group 4.
 */
const themes = [{ theme: '1', assets: { col: chosen } }, { theme: '0' }];

type Args = Parameters<typeof defaultProfileStyle>;

test.each<[string, Args, string]>([
  ['a group alone', [undefined, undefined, 4], '#AC47E8'],
  ['no group', [], '#d1d1d1'],
  ['an unknown group', [undefined, undefined, -1], '#d1d1d1'],
  ['a chosen theme', [themes, [0, 1, 0], 4], '#000004'],
  ['a chosen theme without colours', [themes, [0, 0, 0], 4], '#d1d1d1'],
  ['a style too short to choose', [themes, [1], 4], '#AC47E8'],
])('the accent of a profile with %s', (_, args, accent) => {
  expect(defaultProfileStyle(...args).dv).toBe(accent);
});

test("a screen's own style replaces the shared one whole", () => {
  const styles = colorStyles({ textInput: { fontSize: 30 } });
  expect(styles.textInput).toEqual({ fontSize: 30 });
  expect(styles.row).toEqual({ flexDirection: 'row' });
});
