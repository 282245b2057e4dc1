/** Keys of the settings file that hold the base address of a service. */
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

export interface SettingsFile {
  settings: ServiceBases & {
    version?: number | string;
    /** The oldest version of the app that may still run. */
    year?: number | string;
    lockdown?: number;
  };
}

export interface Programme {
  name: string;
  short: string;
  newsPush: number;
  postsPush: number;
}

export interface LoginNotice {
  h?: string | null;
  m?: string | null;
  l?: string | null;
}

export interface FeaturesFile {
  version?: number | string;
  daveviru?: number | string;
  startorder?: number | string;
  predictions?: number | string;
  seasons: number[];
  programs: Programme[];
  loginnotice?: string | LoginNotice;
  activeSurvey?: string;
}

export interface TermsBlock {
  type?: string;
  content?: string;
  children?: TermsBlock[];
}

export interface TermsDoc {
  version: number;
  elements: TermsBlock[];
}
