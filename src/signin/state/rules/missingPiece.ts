import { TYPE_AP, TYPE_EMAIL, TYPE_GO } from '@/core/contest/appActions';
import { Step } from '../Step';
import type { SignInRecord } from '../tmpUserActions';
import { lacksPhone } from './confirmedPhone';

export interface MissingPiece {
  /** The key and the Swedish text of what the viewer must add. */
  key: string;
  label: string;
  step: Step;
}

const age = { key: 'age', label: 'Ange ålder', step: Step.birthYear };
const address = { key: 'verify_email', label: 'Verifiera din mail', step: Step.emailCode };
const phone = { key: 'phonenumber', label: 'Ange mobilnummer', step: Step.phone };
const phoneCode = {
  key: 'verify_phone',
  label: 'Verifiera ditt mobilnummer',
  step: Step.phoneCode,
};

function withoutPhone(given: string | undefined): MissingPiece | null {
  if (!given) return phone;
  return given.length === 10 ? phoneCode : null;
}

/** The next thing that an almost complete account needs. null if that isn't known. */
export function missingPiece(record: SignInRecord): MissingPiece | null {
  const { type, accounts } = record;
  if (!accounts) return null;
  const addresses = accounts.filter((account) => account.type === TYPE_EMAIL);
  // Prefer a verified address, because another one may still wait for its code.
  const email = addresses.find(({ verified }) => verified) ?? addresses[0];
  if (type !== TYPE_EMAIL || !email) {
    const isProvider = type === TYPE_GO || type === TYPE_AP;
    return isProvider && (!record.birthDate || record.jury === undefined) ? age : null;
  }
  if (!email.verified) return address;
  if (lacksPhone(record)) return withoutPhone(record.phone);
  // Only the birth year is left. Ask for it even if it is known: the registration with it must have
  // failed, or the viewer would be in the app by now.
  return age;
}
