import type { Viewer } from '../../contest/viewers';

/** A viewer as the account service tells of them. */
export function accountRecord({ userId, firstName, lastName, accounts, termsVersion }: Viewer) {
  const email = accounts.find((account) => account.type === 'email')?.value;
  return { userId, email, firstName, lastName, accounts, termsVersion };
}
