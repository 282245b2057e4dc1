/*
 * Holds, for each failure listed, the Swedish text of its prompt, a code for the support, and
 * flags for how the prompt closes and what then happens to the user. `defaults.ts` passes the
 * table on as `DEFAULTS.error`, where each entry has the wide type `ErrorEntry`, so that optional
 * members can be read from any of them. Here `satisfies` checks the entries but keeps the exact
 * keys, so a misspelt key is a type error. A missing flag isn't the same as false: a prompt
 * without `cclose` can be closed.
 */
import { build } from './build';

/**
 * What a prompt says of a failure, and what it does. If the viewer can go on, the prompt is softer
 * (`softened` in `backend/errorCheck.ts`).
 */
export interface ErrorEntry {
  /** The Swedish text; `errorText` returns it in the viewer's language. */
  text: string;
  /** The first part of the code that a viewer can tell the support. */
  code: string;
  title?: string;
  /**
   * Three entries set this, all to 'error': `OLDV_IOS`, `OLDV_ANDROID` and `OFFLINE`. They are
   * also the ones that have both `cclose` and `timed` false, which `defaults.test.ts` checks by
   * name. The rest leave it out, so code that reads it must cope with `undefined` too.
   */
  type?: 'error' | 'normal';
  /** false keeps the viewer from closing the prompt. */
  cclose?: boolean;
  /** Seconds until the prompt closes by itself. false keeps it open. */
  timed?: number | false;
  /** Puts the user in the nether state when the prompt closes by itself. */
  slogout?: boolean;
  /** Puts the user in the nether state at once. */
  dlogout?: boolean;
  /**
   * Four entries have 1: `PHONE_INVALID_REQUEST`, `PHONE_CODE_INVALID_REQUEST`,
   * `EMAIL_INVALID_REQUEST` and `INVALID_REQUEST`. All four ask the viewer to look again at what
   * was typed. That isn't a rule to derive the number from, though: `EMAIL_INVALID_INPUT` asks the
   * same and has 2, as has `INVALID_REQUEST_SOCIAL`. Some entries have no number at all, such as
   * `OFFLINE` and `DEFAULT`, so a reader must handle `undefined` as a third case.
   */
  alertLayout?: 1 | 2;
  /**
   * Either false or missing, never true. Compare it with `false` itself: a plain test for a falsy
   * value would also catch the entries that leave it out. Only the two prompts about an old
   * version of the app set it.
   */
  children?: false;
  /**
   * Wherever this is set, it is 1, and `cclose` is false as well, as in `GEO_BLOCK` and
   * `INVALID_GRANT`. The reverse doesn't hold: `OFFLINE` can't be closed by the viewer either, but
   * has no `prio`. So neither member can be worked out from the other, and a new entry must state
   * both.
   */
  prio?: number;
  /**
   * Set only for `ACCOUNT_IN_USE` and `UDID_MISMATCH`. These two entries are alike in every
   * member, down to the code 'AIU', so the support can't tell from that code which of the two
   * failures it was. Change them together, or the same situation will look different to the viewer
   * depending on the key.
   */
  rvpipe?: boolean;
}

/**
 * Shared by `INTERNAL_SERVER_ERROR`, `NO_SETTINGS` and `DEFAULT`. The viewer reads the same in all
 * three cases, so only the codes 'ISE', 'NSE' and 'UN' tell them apart for the support. Each shows
 * it for 5 seconds, doesn't let the viewer close it, and then puts the user in the nether state.
 * `INVALID_TOKEN` begins with the same sentence but has its own copy of it, which a change here
 * doesn't reach.
 */
const UNEXPECTED =
  'Ett fel som vi inte har tagit höjd för inträffade. Starta om appen och försök igen senare. Din aktivitet finns sparad på ditt konto.';
/**
 * Asks the viewer to log out and in again, for `ACCOUNT_IN_USE` and `UDID_MISMATCH`. Both set
 * `slogout` to true and `dlogout` to false, so the user reaches the nether state only when the
 * prompt closes by itself after 10 seconds. With `dlogout` true it would happen at once, before
 * there was time to read why.
 */
const OTHER_DEVICE =
  'Du har redan röstat på en annan enhet. Du behöver först logga ut och sen logga in igen om du vill rösta på denna enhet.';
/**
 * Shared by `PHONE_TOO_MANY_REQUESTS` and `EMAIL_TOO_MANY_REQUESTS`; the general
 * `TOO_MANY_REQUESTS` has a text of its own, without an address. The support address is put in
 * once, when this module is loaded. `defaults.test.ts` expects the text to end with the address
 * and a full stop, so nothing may follow that sentence. The text asks for a wait of at least a
 * minute, but the prompt closes after 10 seconds, so its closing doesn't mean that a new code can
 * be requested.
 */
const TOO_MANY_CODES = `Du har bett om en ny kod för många gånger på kort tid. Vänta minst en minut innan du försöker igen. Om du har bestående problem kontakta oss på ${build.supportAddress}.`;

/**
 * What a viewer reads for each failure. A key is an error code of the services, or the app's own
 * name for a failure, such as `OFFLINE`.
 */
export const errorTable = {
  INSUFFICIENT_POT: {
    code: 'IP',
    text: 'Du hade inte tillräckligt med röster att lägga. Vi har skickat alla tillgängliga röster.',
  },
  SETTINGS_ERROR: {
    code: 'SE',
    text: 'Något verkar ha gått fel.\nTesta gärna att starta om appen.',
  },
  SETTINGS_ERROR_REGION: {
    code: 'SER',
    text: 'För att rösta i Kvintora behöver du befinna dig i Sverige.\nOm du befinner dig i Sverige men ändå får detta meddelande - prova att stänga av eventuellt VPN eller byt uppkoppling.',
  },
  GP_ERROR_PLAY: {
    code: 'GP',
    alertLayout: 2,
    text: 'Vi hittar tyvärr inte Google Play Services\nVänligen ladda ner appen och försök igen.',
  },
  OLDV_IOS: {
    code: 'KO',
    type: 'error',
    cclose: false,
    timed: false,
    prio: 1,
    children: false,
    text: 'Det finns en ny version av appen. Ladda ner den från App Store för att komma vidare.',
  },
  OLDV_ANDROID: {
    code: 'KO',
    type: 'error',
    cclose: false,
    timed: false,
    prio: 1,
    children: false,
    text: 'Det finns en ny version av appen. Ladda ner den från Google Play för att komma vidare.',
  },
  OFFLINE: {
    code: 'O',
    type: 'error',
    cclose: false,
    timed: false,
    text: 'Det verkar ha hänt något med din anslutning.\nKoppla upp dig och försök igen.',
  },
  INVALID_TERMS_VERSION: {
    code: 'IV',
    alertLayout: 2,
    slogout: false,
    text: 'Inloggningen gick inte som den skulle, försök igen.',
  },
  INVALID_CODE: { code: 'CR', alertLayout: 2, text: 'Engångskoden är felaktig.' },
  INVALID_SECRET: { code: 'IC', alertLayout: 2, text: 'Engångskoden är felaktig.' },
  SMS_SENDING_FAILED: {
    code: 'SSF',
    alertLayout: 2,
    text: 'Det gick inte att skicka sms, försök igen',
  },
  PHONE_ALREADY_ADDED: {
    code: 'PFR',
    alertLayout: 2,
    text: 'Du har redan ett telefonnummer kopplat till ditt användarkonto.',
  },
  ACCOUNT_IN_USE: {
    code: 'AIU',
    cclose: false,
    timed: 10,
    slogout: true,
    dlogout: false,
    prio: 1,
    rvpipe: true,
    text: OTHER_DEVICE,
  },
  UDID_MISMATCH: {
    code: 'AIU',
    cclose: false,
    timed: 10,
    slogout: true,
    dlogout: false,
    prio: 1,
    rvpipe: true,
    text: OTHER_DEVICE,
  },
  INVALID_DEMOGRAPHIC: {
    code: 'ID',
    alertLayout: 2,
    text: 'Kontollera att du skrev ett korrekt postnummer',
  },
  NOT_VERIFIED_ACCOUNT: {
    code: 'NVA',
    alertLayout: 2,
    timed: 10,
    text: 'Ditt konto är inte längre verifierat och din röst räknas därför inte. Läs mer om varför och hur du kan återställa kontot i vår FAQ.',
  },
  GEO_BLOCK: {
    code: 'GB',
    cclose: false,
    timed: 10,
    slogout: true,
    prio: 1,
    text: 'För att rösta i Kvintora behöver du befinna dig i Sverige.\nOm du befinner dig i Sverige men ändå får detta meddelande - prova att stänga av eventuellt VPN eller byt uppkoppling.',
  },
  SCALING_SERVERS: {
    code: 'SS',
    alertLayout: 2,
    timed: false,
    slogout: true,
    text: 'Just nu pågår planerat underhåll.\nTesta gärna igen om en liten stund',
  },
  SERVICE_THROTTLED: {
    code: 'SS',
    alertLayout: 2,
    timed: false,
    slogout: false,
    text: 'Det tycks va många som vill in just nu.\nTesta gärna igen om en liten stund',
  },
  SOCIAL_ID_ALREADY_EXISTS_EMAIL: {
    code: 'SIAEE',
    alertLayout: 2,
    timed: 10,
    text: 'Din Epost används redan på ett annat användarkonto. Testa att logga in istället',
  },
  SOCIAL_ID_ALREADY_EXISTS_GO: {
    code: 'SIAEG',
    alertLayout: 2,
    timed: 10,
    text: 'Ditt Google-konto används redan på ett annat konto. Testa att logga in istället',
  },
  SOCIAL_ID_ALREADY_EXISTS_AP: {
    code: 'SIAEG',
    alertLayout: 2,
    timed: 10,
    text: 'Ditt Apple-konto används redan på ett annat konto. Testa att logga in istället',
  },
  INVALID_TOKEN: {
    code: 'IT',
    cclose: false,
    slogout: false,
    dlogout: false,
    prio: 1,
    text: 'Ett fel som vi inte har tagit höjd för inträffade. ',
  },
  INVALID_EXTERNAL_TOKEN_GO: {
    code: 'IETG',
    alertLayout: 2,
    cclose: false,
    slogout: false,
    prio: 1,
    text: 'Vi kunde inte logga in med ditt Google-konto just nu. Försök igen senare.',
  },
  INVALID_EXTERNAL_TOKEN_AP: {
    code: 'IETA',
    alertLayout: 2,
    cclose: false,
    slogout: false,
    prio: 1,
    text: 'Vi kunde inte logga in med ditt Apple-konto just nu. Försök igen senare.',
  },
  NOT_FOUND: { code: 'NF', alertLayout: 2, text: 'Du har ingen användarprofil ännu.' },
  PHONE_USER_NOT_FOUND: {
    code: 'PUNF',
    alertLayout: 2,
    text: 'Din telefonnummer kan inte kopplas till något användarkonto. Testa en annan e-postadress eller skapa ett nytt användarkonto.',
  },
  USER_NOT_FOUND: {
    code: 'UNF',
    alertLayout: 2,
    text: 'Din e-postadress är inte kopplad till något användarkonto. Testa en annan e-postadress eller skapa ett nytt användarkonto.',
  },
  SOCIAL_USER_NOT_FOUND: {
    code: 'SUNF',
    alertLayout: 2,
    text: 'Ditt konto är inte kopplat till något användarkonto. Testa ett annat konto eller skapa ett nytt användarkonto.',
  },
  NO_USER_FOUND: {
    code: 'NUF',
    alertLayout: 2,
    text: 'Din e-postadress är inte kopplad till något användarkonto. Testa en annan e-postadress eller skapa ett nytt användarkonto.',
  },
  EMAIL_SENDING_FAILED: {
    code: 'ESF',
    alertLayout: 2,
    text: 'Ett fel uppstod när vi skulle skicka e-posten. Vänligen försök igen.',
  },
  EMAIL_NOT_VERIFIED: {
    code: 'ENV',
    alertLayout: 2,
    text: 'Du behöver verifiera din e-post först. Klicka på Verifiera under E-post och försök igen.',
  },
  EMAIL_ALREADY_EXISTS: {
    code: 'EAE',
    alertLayout: 2,
    cclose: true,
    timed: 5,
    text: 'Du verkar redan ha ett användarkonto. Prova att logga in med din e-postadress.',
  },
  EMAIL_ALREADY_EXISTS_CHANGE: {
    code: 'EAEC',
    alertLayout: 2,
    cclose: false,
    text: 'Det finns redan ett konto med denna e-postadress. Prova att ange en annan e-postadress.',
  },
  MAIL_SENDING_ERROR: {
    code: 'MSE',
    alertLayout: 2,
    text: 'Vi verkar ha problem med våra bakomliggande system. Försök igen senare!',
  },
  PHONE_NUMBER_TEMPORARILY_BLOCKED_FOR_TRANSFER: {
    code: 'PTBT',
    alertLayout: 2,
    cclose: false,
    timed: 10,
    text: 'Detta telefonnummer har nyligen kopplats till ett annat konto. Försök igen i morgon.',
  },
  PHONE_INVALID_REQUEST: {
    code: 'PIR',
    alertLayout: 1,
    cclose: false,
    timed: 10,
    text: 'Skrev du in telefonnumret rätt? Försök igen.',
  },
  PHONE_CODE_INVALID_REQUEST: {
    code: 'PCIR',
    alertLayout: 1,
    cclose: false,
    timed: 10,
    text: 'Skrev du in koden rätt? Försök igen eller skicka efter en ny kod.',
  },
  PHONE_TOO_MANY_REQUESTS: {
    code: 'PTMR',
    alertLayout: 2,
    cclose: false,
    timed: 10,
    text: TOO_MANY_CODES,
  },
  EMAIL_TOO_MANY_REQUESTS: {
    code: 'ETMR',
    alertLayout: 2,
    cclose: false,
    timed: 10,
    text: TOO_MANY_CODES,
  },
  TOO_MANY_REQUESTS: {
    code: 'TMR',
    alertLayout: 2,
    cclose: false,
    timed: 10,
    text: 'Bra att du inte ger upp! Men nu har du försökt för många gånger på kort tid. Vänta ett tag innan du försöker igen.',
  },
  INVALID_PHONE_FORMAT: {
    code: 'IPF',
    alertLayout: 2,
    text: 'Kontrollera så att du har skrivit rätt telefonnummer.',
  },
  GOOGLE_ERROR: {
    code: 'GR',
    alertLayout: 2,
    cclose: false,
    text: 'Du är inte inloggad på Google. Försök logga ut och in igen.',
  },
  EMAIL_INVALID_INPUT: {
    code: 'EII',
    alertLayout: 2,
    text: 'Kontrollera att du har skrivit en korrekt email.',
  },
  INVALID_INPUT_PHONE: { code: 'IIP', alertLayout: 2, text: 'Felaktigt mobilnummer.' },
  DOMAIN_NOT_ALLOWED: {
    code: 'DNA',
    alertLayout: 2,
    text: 'Kontrollera att du har skrivit en korrekt email.',
  },
  INVALID_INPUT: {
    code: 'II',
    alertLayout: 2,
    text: 'Ett namn får bara innehålla vissa tecken och inte vara för långt. Undvik t. ex. ?.,_/ eller liknande tecken och testa igen!',
  },
  DATABASE_ERROR: {
    code: 'DR',
    text: 'Våra system verkar må lite dåligt just nu. Försök igen senare.',
  },
  USER_SCHEDULED_FOR_DELETION: {
    code: 'USFD',
    alertLayout: 2,
    cclose: false,
    timed: 5,
    slogout: true,
    prio: 1,
    text: 'Ditt konto håller på att tas bort.',
  },
  EMAIL_INVALID_REQUEST: {
    code: 'EIR',
    alertLayout: 1,
    text: 'Kontrollera att du har skrivit en korrekt email.',
  },
  INVALID_REQUEST: {
    code: 'IR',
    alertLayout: 1,
    text: 'Vissa tecken är inte tillåtna. Undvik t. ex. ?.,_/ eller liknande tecken och testa igen!',
  },
  INVALID_REQUEST_SOCIAL: {
    code: 'IRS',
    alertLayout: 2,
    cclose: false,
    timed: 5,
    slogout: true,
    text: 'Något gick fel vid inloggningen, Vänligen pröva igen.',
  },
  INVALID_GRANT: {
    code: 'IG',
    alertLayout: 2,
    cclose: false,
    timed: 10,
    slogout: true,
    prio: 1,
    text: 'Någonting har gått fel. Testa gärna att logga ut och in igen så bör felet försvinna.',
  },
  REFRESH_TOKEN_DID_FAIL: {
    code: 'RTF',
    alertLayout: 2,
    text: 'Någonting gick fel när vi skulle kontrollera så att du är inloggad. Försök igen senare!',
  },
  USERNAME_ALREADY_TAKEN: {
    code: 'UAT',
    alertLayout: 2,
    timed: false,
    text: 'Användarnamnet är tyvärr upptaget. Välj ett annat.',
  },
  USERNAME_BLACKLISTED: {
    code: 'UB',
    alertLayout: 2,
    text: 'Användarnamnet är tyvärr inte tillåtet. Välj ett annat.',
  },
  EMAIL_VERIFICATION_ERROR: {
    code: 'EVR',
    alertLayout: 2,
    text: 'Inloggningen misslyckades. Testa att logga in igen.',
  },
  EMAIL_VERIFICATION_ERROR_CHANGE: {
    code: 'EVEC',
    alertLayout: 2,
    text: 'Verifieringskoden stämmer inte, vänligen försök igen.',
  },
  INTERNAL_SERVER_ERROR: {
    code: 'ISE',
    cclose: false,
    timed: 5,
    slogout: true,
    dlogout: false,
    text: UNEXPECTED,
  },
  NO_SETTINGS: {
    code: 'NSE',
    cclose: false,
    timed: 5,
    slogout: true,
    dlogout: false,
    prio: 1,
    text: UNEXPECTED,
  },
  NOT_ACCEPTED_TERMS: {
    code: 'NAT',
    alertLayout: 2,
    cclose: false,
    timed: 5,
    slogout: true,
    dlogout: false,
    text: 'Du måste godkänna användarvillkoren för att kunna använda appen.',
  },
  DEFAULT: { code: 'UN', cclose: false, timed: 5, slogout: true, dlogout: false, text: UNEXPECTED },
} satisfies Record<string, ErrorEntry>;
