import { build } from './build';
import { ios } from '../platform';
import { errorTable, type ErrorEntry } from './errorTable';
import { juriesOf, type Jury } from '../contest/juries';
import { UAEndPoints } from './accountPaths';

/**
 * Durations in seconds, such as how long a banner stays open (`noticeDel10`), or how long the app
 * waits before it fetches the friends again (`palvoFriends`).
 */
const timed = {
  fbFriends: 10,
  fbFriendsEmptyList: 120,
  palvoFriends: 300,
  palvoFriendsAchievements: 600,
  friendVotes: 60,
  friendPredictions: 60,
  allArticles: 600,
  allRecaps: 600,
  article: 600,
  recap: 600,
  tooltip: 10,
  messagesDel1: 4,
  messagesDel2: 10,
  noticeTimer: 30,
  noticeDel4: 4,
  noticeDel6: 6,
  noticeDel8: 8,
  noticeDel10: 10,
  loadingScreen: 10,
  hof: 180,
};

const messages = {
  WAITING_STARTFIELD: 'VI VÄNTAR PÅ\nSTARTFÄLTET',
  LAST_CARD:
    'Detta är ditt sista exemplar av det här kortet. Ger du bort det blir du av med det helt. Du kan alltså inte ändra dig efteråt.',
  HOF_CARD_TRADE: 'Du har fått ett kort!',
  HOF_SHARE_CARD: 'Ditt kort är på väg!',
  HOF_SHARE_CARDS: 'Dina kort är på väg!',
  HOF_TIMED_OUT:
    'Nu är det många som samtidigt vill ha ett nytt kort. Vänligen försök igen om en liten stund.',
};

const notices = {
  SIGN_IN: 'Hej! Kom ihåg att du behöver vara inloggad för att rösta och tippa.',
  VOTING_ACTIVE: 'Nu kör vi! Tävlingen är igång!',
};

// Computed once. So after New Year, these birth years are a year behind until the app is started
// again.
const juries = juriesOf(new Date().getFullYear());
const juryEdgeYears = [(juries[1] as Jury).years[0], (juries[7] as Jury).years[1]];

export const DEFAULTS = {
  timed,
  error: errorTable as Record<keyof typeof errorTable, ErrorEntry>,
  pushTopics: { 1: 'global_brakko_news', 2: 'global_brakko_extra', 4: 'global_brakko_more' },
  juries,
  juryEdgeYears,
  messages,
  notices,
  APK: build.backendKey,
  ASK: build.answerKey,
  UAEndPoints,
  API: { static: build.staticBase },
  tavoClientID: ios ? 'kvintora-ios' : 'kvintora-android',
  webClientID: build.googleClientId,
  lr_firebase: { api_url: build.liveBlogBase },
  ENV: build.environment,
};
