/*
 * Adds the words of the card screens to the general Steps: locators for their parts, orders to the
 * service, and actions that return once the screen is ready for the next step. The test exported
 * here hands out a Collector that is already signed in as lo, and expect is passed on so that the
 * card tests can import both from one place.
 */
import { expect, test as base } from '../support/app';
import { Steps } from '../support/steps';
import { isAt } from '../support/way';

export class Collector extends Steps {
  text = (text: string | RegExp) => this.page.getByText(text).filter({ visible: true });
  sees = (text: string | RegExp) => expect(this.text(text).first()).toBeVisible();
  orders = (order: object) => this.person.control.post('cards', order);
  /**
   * The trade is spread last, so a test can replace the receiver lo with a 'to' of its own.
   */
  gets = (trade: object) => this.person.control.post('trade', { to: 'lo', ...trade });
  goesBack = () => this.button('Gå tillbaka').click();
  cell = (id: number) => this.page.getByTestId(`grid${id}`);
  stars = (lit: number) => this.page.getByRole('img', { name: `${lit} av 7 stjärnor` });

  get overlay() {
    return this.page.getByRole('dialog', { name: /Dina nya kort|Your new cards/ });
  }
  /**
   * The card in the overlay is a button too and has to be left out. While two answers are offered
   * this matches both, so click it only where there is one.
   */
  get stepButton() {
    return this.overlay.locator('[role=button]:not([data-testid=flip-card])');
  }
  get largeCard() {
    return this.page.getByTestId('flip-card');
  }
  get topCard() {
    return this.page.getByTestId('top-card');
  }
  get busy() {
    return this.page.getByRole('progressbar', { name: 'Laddar' });
  }

  /** Opens the cards from another screen, and waits until the numbers of copies are loaded. */
  async opens(path = '/rezeduzi'): Promise<void> {
    // The detour makes the opening a real change of screen, even when the cards are already open.
    await this.goesTo('/faq');
    await isAt(this.page, '/faq');
    // The wait starts together with the navigation. Started after it, it could miss a quick answer
    // and hang.
    const [counts] = await Promise.all([
      this.page.waitForResponse(/usercardscount/),
      this.goesTo(path),
    ]);
    await counts.finished();
  }

  async opensAlbum(album: number): Promise<void> {
    await this.opens(`/rezeduzi/${album}/grid`);
    await expect(this.page.getByTestId('album-grid')).toBeVisible({ timeout: 30_000 });
  }

  fetches = () => this.button('Hämta kort').click();

  async passes(heading: string, card?: string): Promise<void> {
    await expect(this.overlay.getByRole('heading')).toHaveText(heading);
    if (card) await expect(this.largeCard).toContainText(card);
    await this.stepButton.click();
  }

  async closesPrompt(text: string): Promise<void> {
    const prompt = this.page.getByRole('alertdialog');
    await expect(prompt).toContainText(text);
    await prompt.getByRole('button', { name: 'Stäng' }).click();
  }

  /**
   * Signing in counts as done when the page itself reports the new user.
   */
  async signsIn(userId: string): Promise<void> {
    await this.person.signsInAs(userId);
    await expect.poll(async () => (await this.person.me())?.userId).toBe(userId);
  }
}

export const test = base.extend<{ lo: Collector }>({
  lo: async ({ person, control }, use) => {
    // These orders must reach the service before lo signs in.
    await control.holdShow();
    // The banner of a new trophy would cover the back arrow.
    await control.post('user', { userId: 'lo', trophies: 'all' });
    const lo = new Collector(person);
    await lo.signsIn('lo');
    await use(lo);
  },
});

export { expect };
