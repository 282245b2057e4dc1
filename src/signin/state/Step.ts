/**
 * The steps of the sign-in sheet. Don't change their numbers: the device may have stored one before
 * an update of the app.
 */
export const Step = {
  resume: 0,
  method: 1,
  otherMethod: 3,
  email: 4,
  terms: 5,
  emailCode: 6,
  phone: 7,
  phoneCode: 8,
  birthYear: 9,
} as const;
export type Step = (typeof Step)[keyof typeof Step];
