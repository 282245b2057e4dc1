import { RESET_ALL } from '../store/actions';
import { initialSnapshot, readStateFile, type StateFile, type StateSnapshot } from './contestState';
import { genDeviceID } from './deviceId';
import { fromJson } from '../values/fromJson';
import { integer } from '../values/integer';
import { reducerOf } from '../store/reducerOf';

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

export interface AppState {
  settings: ServiceBases | null;
  settingsVersion: number | string;
  lockdown: number;
  deviceID: string | -1;
  appVersion: number;
  state: StateSnapshot;
  featuresVersion: number;
  daveviRu: number;
  startOrder?: number;
  predictionsActive: number;
  seasons: number[];
  programs: Programme[];
  activeSurvey: string | 0;
  loginnotice: LoginNotice | string | null;
  onboardingSteps: number;
  termsVersion: number;
  termsContent: TermsBlock[];
  termsKvintoVersion: number;
  termsKvintoContent: TermsBlock[];
  /** Bits of the push topics that the user wants; a number or its decimal text. */
  pushTopics: number | string;
  pushToken: string | null;
  ts: number;
  /** Device time minus server time, in milliseconds. */
  tsDiff: number;
  geoRestricted: boolean;
  notifications: Record<string, unknown> | null;
}

const initial: AppState = {
  settings: null,
  settingsVersion: -1,
  lockdown: 0,
  deviceID: -1,
  appVersion: 47,
  state: initialSnapshot,
  featuresVersion: -1,
  daveviRu: 0,
  predictionsActive: 0,
  seasons: [],
  programs: [],
  activeSurvey: 0,
  loginnotice: null,
  onboardingSteps: 3,
  termsVersion: 2,
  termsContent: [],
  termsKvintoVersion: 2,
  termsKvintoContent: [],
  pushTopics: 1,
  pushToken: null,
  ts: 0,
  tsDiff: 0,
  geoRestricted: false,
  notifications: null,
};

function readNotice(value: FeaturesFile['loginnotice']): AppState['loginnotice'] {
  if (!value) return null;
  const notice = fromJson(value) as LoginNotice | string | null;
  if (!notice || typeof notice !== 'object') return notice || null;
  const { h, m, l } = notice;
  return { ...notice, h: h === '' ? null : h, m: m === '' ? null : m, l: l === '' ? null : l };
}

const sameJson = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const takeTerms = (doc: TermsDoc) => ({
  termsKvintoVersion: doc.version,
  termsKvintoContent: doc.elements,
});

/** Gives a record that an older app has stored what is newer than itself. */
export const COMPLETE_APP = 'completeApp';

export const appReducer = reducerOf(initial, {
  [COMPLETE_APP]: (app) =>
    Object.keys(initial).every((field) => field in app) ? app : { ...initial, ...app },
  getSettingsSuccess: (app, { settings }: SettingsFile) => ({
    ...app,
    settings: Object.fromEntries(
      SERVICES.filter((key) => key in settings).map((key) => [key, settings[key]]),
    ),
    // Votes are tied to this id, so it is made once and for good.
    deviceID: app.deviceID === -1 ? genDeviceID() : app.deviceID,
    settingsVersion: settings.version || app.settingsVersion,
    lockdown: settings.lockdown || 0,
  }),
  getStateSuccess: (app, file: StateFile) => {
    const state = readStateFile(file);
    // A poll that brings nothing new must not redraw a single screen.
    return sameJson(state, app.state) ? app : { ...app, state };
  },
  setNextStateAsCurrent: (app) => {
    const { current, next } = app.state;
    if (!Object.keys(next).length) return app;
    return { ...app, state: { current: { ...current, ...next }, next: {} } };
  },
  getFeaturesSuccess: (app, file: FeaturesFile): AppState => ({
    ...app,
    daveviRu: integer(file.daveviru),
    startOrder: integer(file.startorder),
    predictionsActive: integer(file.predictions),
    featuresVersion: integer(file.version),
    seasons: file.seasons,
    programs: file.programs,
    loginnotice: readNotice(file.loginnotice),
    activeSurvey: !file.activeSurvey || file.activeSurvey === '0' ? 0 : file.activeSurvey,
  }),
  setTerms: (app, { tavo }: { tavo?: TermsDoc }) =>
    tavo ? { ...app, termsVersion: tavo.version, termsContent: tavo.elements } : app,
  setKvintoTerms: (app, { kvinto, tavo }: { kvinto?: TermsDoc; tavo?: TermsDoc }) => {
    const doc = kvinto ?? tavo;
    return doc ? { ...app, ...takeTerms(doc) } : app;
  },
  updateTS: (app, ts: number) => ({ ...app, ts, tsDiff: Date.now() - ts }),
  setTopics: (app, pushTopics: AppState['pushTopics']) => ({ ...app, pushTopics }),
  setPushToken: (app, pushToken: string) => ({ ...app, pushToken }),
  getGeoRestriction: (app, geoRestricted: boolean) => ({ ...app, geoRestricted }),
  [RESET_ALL]: (app) => ({ ...app, pushTopics: 1, pushToken: null }),
});
