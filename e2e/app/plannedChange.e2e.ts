/*
 * Checks that a running vote survives a state file that lags behind the clock. The published body
 * is captured while it still announces the change, then replayed half a second late for later
 * requests, so the announcement outlives its own time. A heart is held across such polls, the chat
 * overlay is opened, and in the end exactly one vote request must have gone out.
 */
import { expect, test } from '../support/app';
import { heart, hearts } from '../support/hearts';
import { LO } from '../support/person';

test('a vote that has begun as planned goes on, though the state file still announces it', async ({
  person,
  control,
}) => {
  const { page } = person;
  const soon = Date.now() + 5000;
  await control.post('state', { c: { l: 0, v: 0, o: 301 }, n: { l: 1, v: 1, ts: soon } });
  // Read the body before setting the rule below, because the rule replays it as it stands, with
  // `n` still announced.
  const body = await control.published('state');
  const late = { path: '/static/state', status: 200, body, delayMs: 500, times: 1000 };
  await control.post('fail', late);
  const polls = () => expect.poll(() => person.does('STATIC_getState')).toBeTruthy();
  await person.signsIn(LO);
  await polls();

  // The button is disabled until the planned change begins the broadcast, so this click waits for
  // that.
  await page.getByRole('button', { name: 'RÖSTA', exact: true }).click();
  const { x, y, width, height } = (await heart(page).boundingBox())!;
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await polls();
  await expect(hearts(page, 1)).toBeVisible({ timeout: 5500 });
  await page.mouse.up();

  await person.dispatch('openChatOverlay');
  const liveTv = page.getByRole('dialog', { name: 'Live-tv' });
  await expect(liveTv).toBeVisible();
  await polls();
  await expect(liveTv).toBeVisible();
  await expect.poll(() => control.count(/POST \/vote\/set/)).toBe(1);
});
