import type { Locator, Route } from '@playwright/test';

import { expect, test as base } from '../support/app';
import { typeInto } from '../support/hands';
import { Steps } from '../support/steps';

export class SignInSteps extends Steps {
  press = (name: string) => this.button(name).click();
  sees = (text: string | RegExp) => expect(this.page.getByText(text).first()).toBeVisible();
  seesNot = (text: string | RegExp) => expect(this.page.getByText(text)).toBeHidden();
  /** An empty text leaves the field empty. */
  fills = (label: string, text: string) =>
    typeInto(this.page.getByRole('textbox', { name: label }), text);

  closesPrompt = () =>
    this.page.getByRole('alertdialog').getByRole('button', { name: 'Stäng' }).click();

  async choosesEmail(): Promise<void> {
    await this.press('Logga in');
    await this.press('Fortsätt med e-postadress');
  }

  async givesAddress(address: string): Promise<void> {
    await this.fills('E-POSTADRESS', address);
    await this.press('Fortsätt');
  }

  /** Types the code into the boxes, or corrects it. */
  async givesCode(code: string): Promise<void> {
    const field = this.page.locator('input[inputmode=numeric]').first();
    // The boxes cover the field. The last one always gives it the focus.
    await field.locator('xpath=../*[last()]').click();
    await expect(field).toBeFocused();
    await this.page.keyboard.press('ControlOrMeta+a');
    await this.page.keyboard.type(code);
  }

  /**
   * Lets the service do its work at the next call of an address, but loses the answer. Returns a
   * function that waits until that has happened.
   */
  async losesAnswer(path: string): Promise<() => Promise<void>> {
    let isCalled = false;
    let isLost = false;
    const lose = async (route: Route) => {
      if (isCalled) return route.fallback();
      isCalled = true;
      await route.fetch();
      await route.abort();
      isLost = true;
    };
    // Not `times: 1`: the app's next call may stay without an answer if the route ends meanwhile.
    await this.page.route(`**/${path}`, lose);
    return () => expect.poll(() => isLost).toBe(true);
  }

  /** From the first screen to the code from the mail. */
  async signsIn(address: string): Promise<void> {
    await this.choosesEmail();
    await this.givesAddress(address);
    await this.sees('Fyll i koden som vi skickat till din e-postadress');
    await this.givesCode(await this.person.codeTo(address));
  }

  /** Creates an account, up to the birth year. */
  async registers(address: string, phone: string): Promise<void> {
    await this.choosesEmail();
    await this.givesAddress(address);
    await this.press('Jag godkänner');
    await this.sees('Fyll i koden som vi skickat till din e-postadress');
    await this.givesCode(await this.person.codeTo(address));
    await this.fills('MOBILNUMMER', phone);
    await this.press('Fortsätt');
    await this.sees('Fyll i koden som skickats till dig via SMS');
    await this.givesCode(await this.person.codeTo(phone));
    await this.sees('Flera hjärtan som bankar som ett');
  }

  get wheel(): Locator {
    return this.page.getByRole('slider');
  }

  async turnsTo(year: number): Promise<void> {
    const now = async () => Number(await this.wheel.getAttribute('aria-valuenow'));
    await this.wheel.focus();
    // The wheel's first item is no year, but asks to choose one.
    if (!(await now())) await this.page.keyboard.press('ArrowDown');
    await expect.poll(now).toBeGreaterThan(0);
    const shown = await now();
    const key = shown > year ? 'ArrowDown' : 'ArrowUp';
    for (let left = Math.abs(shown - year); left; left--) await this.page.keyboard.press(key);
    await expect(this.wheel).toHaveAttribute('aria-valuenow', String(year));
  }

  async confirmsYear(year: number): Promise<void> {
    await this.turnsTo(year);
    await this.press('Fortsätt');
    await this.press('Ja, fortsätt');
  }
}

export const test = base.extend<{ viewer: SignInSteps }>({
  viewer: ({ person }, use) => use(new SignInSteps(person)),
});
