import * as v from '../shapes';
import { resetAll } from '../store/actions';
import { reducerOf } from '../store/reducerOf';
import { sameJson } from '../values/compare';
import { membersOf } from '../values/failures';
import { integer } from '../values/numbers';
import * as actions from './appActions';
import {
  programme,
  SERVICES,
  termsBlock,
  type FeaturesFile,
  type LoginNotice,
  type Programme,
  type ServiceBases,
  type TermsBlock,
  type TermsDoc,
} from './appFiles';
import {
  afterPlan,
  initialSnapshot,
  readStateFile,
  stateInSeason,
  storedSnapshot,
  type StateSnapshot,
} from './contestState';
import { genDeviceID } from './deviceId';

export interface AppState {
  settings: ServiceBases | null;
  settingsVersion: number | string;
  lockdown: number;
  deviceID: string | -1;
  state: StateSnapshot;
  featuresVersion: number;
  daveviRu: number;
  startOrder?: number;
  predictionsActive: number;
  seasons: number[];
  programs: Programme[];
  activeSurvey: string | number;
  loginnotice: LoginNotice | string | null;
  onboardingSteps: number;
  termsVersion: number;
  termsContent: TermsBlock[];
  termsKvintoVersion: number;
  termsKvintoContent: TermsBlock[];
  /** The push topics that the user wants, one bit for each; a number or its decimal text. */
  pushTopics: number | string;
  /** Whether the service must still be told of `pushTopics`. */
  areTopicsUnsent: boolean;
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
  areTopicsUnsent: false,
  pushToken: null,
  ts: 0,
  tsDiff: 0,
  geoRestricted: false,
  notifications: null,
};

const stored = v.object({
  settings: v.nullish(v.record(v.string(), v.nullish(v.string()))),
  deviceID: v.numberOrText,
  state: storedSnapshot,
  seasons: v.listOf(v.numeric),
  programs: v.listOf(programme),
  termsContent: v.array(termsBlock),
  termsKvintoContent: v.array(termsBlock),
});

/**
 * Kept even if the rest of the slice can't be read. The services know the device by its id, and
 * take votes only from the device of the last login. The push settings are the viewer's own choice.
 */
const vital = ({ deviceID, pushTopics, areTopicsUnsent, pushToken, state }: AppState) => ({
  deviceID,
  pushTopics,
  areTopicsUnsent,
  pushToken,
  // Without the season, the app wouldn't notice a new one, and hearts that still wait would count
  // for the new songs.
  state: stateInSeason(membersOf(membersOf(state).current).seasonId),
});

function readNotice(notice: FeaturesFile['loginnotice']): AppState['loginnotice'] {
  if (!notice || typeof notice !== 'object') return notice || null;
  const { h, m, l } = notice;
  return { ...notice, h: h === '' ? null : h, m: m === '' ? null : m, l: l === '' ? null : l };
}

const takeTerms = (doc: TermsDoc) => ({
  termsKvintoVersion: doc.version,
  termsKvintoContent: doc.elements,
});

export const appReducer = reducerOf(initial, stored, vital)
  .on(actions.getSettingsSuccess, (app, { settings }) => ({
    ...app,
    settings: Object.fromEntries(
      SERVICES.filter((key) => key in settings).map((key) => [key, settings[key]]),
    ),
    // The services know the device by this id, so it never changes.
    deviceID: app.deviceID === -1 ? genDeviceID() : app.deviceID,
    settingsVersion: settings.version || app.settingsVersion,
    lockdown: settings.lockdown || 0,
  }))
  .on(actions.getStateSuccess, (app, file) => {
    const state = readStateFile(file, Date.now() - app.tsDiff);
    // If the file says nothing new, keep the old object, so that no screen redraws.
    return sameJson(state, app.state) ? app : { ...app, state };
  })
  .on(actions.setNextStateAsCurrent, (app) =>
    Object.keys(app.state.next).length ? { ...app, state: afterPlan(app.state) } : app,
  )
  .on(actions.getFeaturesSuccess, (app, file) => ({
    ...app,
    daveviRu: integer(file.daveviru),
    startOrder: integer(file.startorder),
    predictionsActive: integer(file.predictions),
    featuresVersion: integer(file.version),
    // If a list in the file can't be read, the stored one stays in use.
    seasons: file.seasons ?? app.seasons,
    programs: file.programs ?? app.programs,
    loginnotice: readNotice(file.loginnotice),
    activeSurvey: !file.activeSurvey || file.activeSurvey === '0' ? 0 : file.activeSurvey,
  }))
  .on(actions.setTerms, (app, { tavo }) =>
    tavo ? { ...app, termsVersion: tavo.version, termsContent: tavo.elements } : app,
  )
  .on(actions.setKvintoTerms, (app, { kvinto, tavo }) => {
    const doc = kvinto ?? tavo;
    return doc ? { ...app, ...takeTerms(doc) } : app;
  })
  .on(actions.updateTS, (app, ts) => ({ ...app, ts, tsDiff: Date.now() - ts }))
  .on(actions.onTopics, (app, pushTopics) => ({ ...app, pushTopics, areTopicsUnsent: false }))
  .on(actions.topicsChosen, (app, pushTopics) => ({ ...app, pushTopics, areTopicsUnsent: true }))
  .on(actions.topicsRegistered, (app, topics) => ({
    ...app,
    areTopicsUnsent: String(topics) !== String(app.pushTopics),
  }))
  .on(actions.setPushToken, (app, pushToken) => ({ ...app, pushToken }))
  .on(actions.getGeoRestriction, (app, geoRestricted) => ({ ...app, geoRestricted }))
  .on(resetAll, (app) => ({ ...app, pushTopics: 1, areTopicsUnsent: false, pushToken: null }));

declare module '@/core/store/RootState' {
  interface RootState {
    app: AppState;
  }
}
