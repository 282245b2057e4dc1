import type { Viewer } from '../../contest/viewers';

/** What the account service tells about a viewer. */
export function accountRecord({ userId, firstName, lastName, accounts, termsVersion }: Viewer) {
  const addresses = accounts.filter(({ type }) => type === 'email');
  const email = (addresses.find(({ verified }) => verified) ?? addresses[0])?.value;
  return { userId, email, firstName, lastName, accounts, termsVersion };
}
