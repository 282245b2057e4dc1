import type { WatchedPage } from './watchedPage';

/** Tells the local backend what to do, as a director would. */
export async function order(address: string, name: string, body: object): Promise<any> {
  const headers = { 'Content-Type': 'application/json' };
  const request = { method: 'POST', headers, body: JSON.stringify(body) };
  return (await fetch(`${address}control/${name}`, request)).json();
}

/** Opens the app as the seed's adult, on one of its screens, with the show standing still. */
export async function signedIn(
  { page }: WatchedPage,
  address: string,
  path: string,
): Promise<void> {
  const open = async () => {
    await page.goto(`${address}?waits=0`);
    await page.waitForFunction(() => (window as any).app?.store.getState().life.appReady);
  };
  await order(address, 'state', { c: {} });
  const user = await order(address, 'user', { userId: 'lo' });
  await open();
  await page.evaluate((data) => {
    (window as any).app.store.dispatch({ type: 'userLoggedIn', data });
  }, user);
  await page.waitForTimeout(2000);
  await open();
  await page.waitForTimeout(4000);
  await page.evaluate((to) => (window as any).app.navigate(to), path);
  await page.waitForTimeout(4000);
}
