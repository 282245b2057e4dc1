/*
 * Lists, as plain data, the rows of the form with personal data and the switches of the settings.
 * A row's id is also the name under which its value is stored and sent, so other code can walk the
 * list without knowing the fields. `giveBack` in `edits.ts` does so when it compares refused
 * values with the viewer's record. A row may bring its own `read` and `rule`, which get nothing
 * but the text; switches have neither.
 */
import { isUsername } from '@/signin/state/rules/isUsername';

/**
 * An id added here without a row in `dataFields` still compiles, but `giveBack` would then not
 * return its refused value to the form.
 */
export type DataId =
  | 'username'
  | 'favoriteSong'
  | 'favoriteThisYear'
  | 'collecting'
  | 'firstName'
  | 'lastName'
  | 'postal_code'
  | 'email'
  | 'gender';

/** A row of the form with personal data. Its texts are in `settings.user_data`. */
export interface DataField {
  /** The field's name in the viewer's record, in the form and in the call that saves it. */
  id: DataId;
  /**
   * A `static` row takes no change: `saving.test.ts` expects the e-mail to stay clean even when
   * the form holds another one.
   */
  type: 'default' | 'number-pad' | 'song' | 'favoriteThisYear' | 'static' | 'radio';
  key: string;
  title: string;
  /**
   * Counts the characters as typed, before `read` shortens them. So the postal code has 6 here and
   * 5 in its rule.
   */
  max?: number;
  /** Turns the typed text into the value that is kept, such as "902 47" into "90247". */
  read?: (text: string) => string;
  rule?: { validate: (text: string) => boolean; keyError: string; errorTitle: string };
  options?: { value: string; key: string; title: string }[];
}

const isName = (text: string) => /^[a-zA-Z\u00C0-\u00FF\s’'-]{0,30}$/.test(text);

/**
 * Only fields with a row here go back into the form after a refusal. A refused switch has none and
 * just returns to its old position.
 */
export const dataFields: DataField[] = [
  {
    id: 'username',
    type: 'default',
    key: 'username',
    title: 'Användarnamn',
    max: 20,
    rule: { validate: isUsername, keyError: 'username_error', errorTitle: 'Ogiltigt Användarnamn' },
  },
  { id: 'favoriteSong', type: 'song', key: 'alltime_favourite', title: 'Kvinto-favoritlåt' },
  {
    id: 'favoriteThisYear',
    type: 'favoriteThisYear',
    key: 'favourite_year',
    title: 'Kvinto-favorit i år',
  },
  { id: 'collecting', type: 'default', key: 'collects', title: 'Kvintokort som jag samlar på' },
  {
    id: 'firstName',
    type: 'default',
    key: 'first_name',
    title: 'Förnamn',
    max: 30,
    rule: { validate: isName, keyError: 'first_name_error', errorTitle: 'Ogiltigt Förnamn' },
  },
  {
    id: 'lastName',
    type: 'default',
    key: 'last_name',
    title: 'Efternamn',
    max: 30,
    rule: { validate: isName, keyError: 'last_name_error', errorTitle: 'Ogiltigt Efternamn' },
  },
  {
    id: 'postal_code',
    type: 'number-pad',
    key: 'postal',
    title: 'Postnummer',
    // One more than the digits, because most people write "902 47".
    max: 6,
    // The spaces must go first. Cutting "902 47" to five characters before that would leave "902
    // 4", and so "9024".
    read: (text) => text.replace(/\s/g, '').slice(0, 5),
    rule: {
      // Looks at the length alone: "9753" fails, while "abcde" passes.
      validate: (text) => text.length === 5,
      keyError: 'postal_error',
      errorTitle: 'Ogiltigt Postnummer',
    },
  },
  { id: 'email', type: 'static', key: 'email', title: 'E-post' },
  {
    id: 'gender',
    type: 'radio',
    key: 'gender',
    title: 'Kön',
    options: [
      { value: 'man', key: 'btn_male', title: 'Man' },
      { value: 'kvinna', key: 'btn_female', title: 'Kvinna' },
      { value: 'annat', key: 'btn_other', title: 'Annat' },
    ],
  },
];

export type SwitchId =
  | 'predictionVisible'
  | 'voteVisible'
  | 'userPostsVisible'
  | 'tiltAvail'
  | 'chatVideoVisible'
  | 'shareVidora';

/**
 * A switch in the settings. Its texts are in `settings.settings`: the title has the key `titleKey`,
 * and the label the same with "_desc" after it.
 */
export interface SwitchField {
  id: SwitchId;
  /**
   * Not the same as the id: `shareVidora` has `pulse`, so its texts are `pulse` and `pulse_desc`.
   */
  titleKey: 'predictions' | 'voting' | 'activity' | 'rotation' | 'groupchat' | 'pulse';
  title: string;
  label: string;
}

/**
 * The type of `groupKey` allows four headlines, so a fifth group needs a wider type as well as its
 * texts.
 */
export const switchGroups: {
  groupKey: `sub_headline_${1 | 2 | 3 | 4}`;
  groupLabel: string;
  fields: SwitchField[];
}[] = [
  {
    groupKey: 'sub_headline_1',
    groupLabel: 'Tippning och röstning',
    fields: [
      {
        id: 'predictionVisible',
        titleKey: 'predictions',
        title: 'Visa min tippning',
        label: 'Din tippning visas för dina vänner, på din profilsida, i grupper och i topplistor.',
      },
      {
        id: 'voteVisible',
        titleKey: 'voting',
        title: 'Visa min röstning',
        label: 'Dina vänner kan se hur du röstat.',
      },
    ],
  },
  {
    groupKey: 'sub_headline_2',
    groupLabel: 'Du och dina vänner',
    fields: [
      {
        id: 'userPostsVisible',
        titleKey: 'activity',
        title: 'Visa mina vänners aktivitet',
        label: 'Visa i feeden när dina vänner får nya troféer, checkar in, eller röstar.',
      },
    ],
  },
  {
    groupKey: 'sub_headline_3',
    groupLabel: 'Videouppspelning',
    fields: [
      {
        id: 'tiltAvail',
        titleKey: 'rotation',
        title: 'Rotera telefon för videoläge',
        label: 'Videoläge och videouppspelning startas automatiskt när du roterar telefonen',
      },
      {
        id: 'chatVideoVisible',
        titleKey: 'groupchat',
        title: 'Visa videon i gruppchatten',
        label: 'Videon spelas automatiskt upp ovanför gruppchatten.',
      },
    ],
  },
  {
    groupKey: 'sub_headline_4',
    groupLabel: 'Vovaruziro',
    fields: [
      {
        id: 'shareVidora',
        titleKey: 'pulse',
        title: 'Dela data från Vidora',
        label: 'Tillåt att information om tittning i Vidora delas med Dadaravurov',
      },
    ],
  },
];
