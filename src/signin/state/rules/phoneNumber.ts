/** A Swedish mobile number as its field shows it: 0701740605 as "701 74 06 05". */
export function cleanPhone(text: string): string {
  // While somebody types, the country code isn't complete yet.
  if (text === '+' || text === '+4') return text;
  const digits = text
    .replaceAll(' ', '')
    .replace(/^\+46/, '')
    .replace(/^0046/, '')
    .replace(/\D/g, '');
  const national = digits.length >= 9 ? digits.replace(/^0/, '') : digits;
  return national.replace(/^(\d{3})(\d\d)(\d\d)(\d\d)$/, '$1 $2 $3 $4');
}

/** The number from the field, as the account service wants it. */
export const fullPhone = (field: string): string => field.replaceAll(' ', '').replace(/^0?/, '0');

const LENGTH = 10;
/** Whether a number is long enough to be sent. The service decides whether it is too long. */
export const isWholePhoneNumber = (full: string): boolean =>
  /^0\d*$/.test(full) && full.length >= LENGTH;

/** 0701740605 as "0701 74 06 05". Empty for a number of another length. */
export const groupedPhone = (full = ''): string =>
  full.length === LENGTH ? full.replace(/^(.{4})(..)(..)(..)$/, '$1 $2 $3 $4') : '';
