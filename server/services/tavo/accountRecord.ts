import type { Viewer } from '../../contest/viewers';

/** What the account service tells about a viewer. */
export function accountRecord({ userId, firstName, lastName, accounts, termsVersion }: Viewer) {
  const email = accounts.find((account) => account.type === 'email')?.value;
  return { userId, email, firstName, lastName, accounts, termsVersion };
}
