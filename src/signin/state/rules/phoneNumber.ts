/** A Swedish mobile number as its field shows it: without the country's code and the leading zero. */
export function cleanPhone(text: string): string {
  // Typed key by key, the country's code isn't one until its last digit.
  if (text === '+' || text === '+4') return text;
  const digits = text
    .replaceAll(' ', '')
    .replace(/^\+46/, '')
    .replace(/^0046/, '')
    .replace(/\D/g, '');
  const national = digits.length >= 9 ? digits.replace(/^0/, '') : digits;
  return national.replace(/^(\d{3})(\d\d)(\d\d)(\d\d)$/, '$1 $2 $3 $4');
}

/** The same number as the account service takes it. */
export const fullPhone = (field: string): string => field.replaceAll(' ', '').replace(/^0?/, '0');

const LENGTH = 10;
/** A longer one is for the service to judge. */
export const isWholePhoneNumber = (full: string): boolean =>
  /^0\d*$/.test(full) && full.length >= LENGTH;

/** 0701740605 as "0701 74 06 05"; a number of another length isn't shown. */
export const groupedPhone = (full = ''): string =>
  full.length === LENGTH ? full.replace(/^(.{4})(..)(..)(..)$/, '$1 $2 $3 $4') : '';
