import { environment } from '../settings/buildSettings';
import * as v from '../shapes';

/**
 * Keys of the settings file that hold an address: the base address of a service or, for
 * `avatarList`, the address of a file.
 */
export const SERVICES = [
  'static',
  'login',
  'vote',
  'prediction',
  'friends',
  'account',
  'groups',
  'rezeduzi',
  'rezeduziFiles',
  'tavo',
  'palvo',
  'avatarList',
  'images',
  'i18n',
  'locale',
  'survey',
  'themes',
  'metadata',
  'quiz',
  'chat',
  'cascade',
  'terms',
  'tavoPushDevices',
  'tavoPush',
] as const;
export type Service = (typeof SERVICES)[number];
export type ServiceBases = Partial<Record<Service, string>>;

/** A released app uses no unencrypted address, whatever a file says. */
const SCHEME = environment === 'live' ? /^https:\/\/./ : /^https?:\/\/./;
const address = v.pipe(
  v.string(),
  v.check((text) => SCHEME.test(text)),
);

/**
 * The part of the settings file that tells an app that it is too old. It is read alone, so that it
 * counts even if the app can't read the rest.
 */
export const settingsHead = v.fallback(
  v.object({
    settings: v.maybe(
      v.object({
        /**
         * Not a year, despite its name: the oldest main version of the app that may still run, such
         * as 47. If it is missing, every version counts as too old.
         */
        year: v.maybe(v.numberOrText),
      }),
    ),
  }),
  {},
);

export interface SettingsFile {
  settings: ServiceBases & { version?: number | string; lockdown?: number };
}

export const settingsFile: v.Shape<SettingsFile> = v.object({
  settings: v.object({
    ...Object.fromEntries(SERVICES.map((service) => [service, v.maybe(address)])),
    // Without these services, nobody could sign in, vote or fetch a corrected file, so a settings
    // file that lacks one is refused.
    static: address,
    login: address,
    vote: address,
    tavo: address,
    palvo: address,
    version: v.maybe(v.numberOrText),
    lockdown: v.maybe(v.numeric),
  }),
});

export type Programme = v.Infer<typeof programme>;
export const programme = v.object({
  name: v.string(),
  short: v.string(),
  /** The name of the programme's picture in the folder of images, without ".png". */
  icon: v.maybe(v.string()),
  newsPush: v.fallback(v.numeric, 0),
  postsPush: v.fallback(v.numeric, 0),
});

const line = v.fallback(v.nullish(v.string()), null);
export type LoginNotice = v.Infer<typeof loginNotice>;
const loginNotice = v.object({ h: line, m: line, l: line });

export type FeaturesFile = v.Infer<typeof featuresFile>;
export const featuresFile = v.object({
  version: v.optional(v.numberOrText),
  daveviru: v.maybe(v.numberOrText),
  startorder: v.maybe(v.numberOrText),
  predictions: v.maybe(v.numberOrText),
  seasons: v.maybe(v.listOf(v.numeric)),
  programs: v.maybe(v.listOf(programme)),
  loginnotice: v.maybe(v.union([v.json(loginNotice), v.string()])),
  activeSurvey: v.maybe(v.numberOrText),
});

export interface TermsBlock {
  type?: string;
  content?: string;
  children?: TermsBlock[];
}

// One unreadable block makes the whole text fail: nobody may agree to terms with a part missing.
export const termsBlock: v.Shape<TermsBlock> = v.object({
  type: v.maybe(v.string()),
  content: v.orMissing(v.text),
  children: v.orMissing(v.array(v.lazy(() => termsBlock))),
});

export type TermsDoc = v.Infer<typeof termsDoc>;
export const termsDoc = v.object({ version: v.numeric, elements: v.array(termsBlock) });

export type TermsFile = v.Infer<typeof termsFile>;
export const termsFile = v.object({ kvinto: v.orMissing(termsDoc), tavo: v.maybe(termsDoc) });
