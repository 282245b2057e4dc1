import { localBackend } from '@/device/network/localBackend';
import { buildSettings as given, environment, nativeSettings } from './buildSettings';

/** The build's own settings; without a value from outside they fit the local backend. */
export const build = {
  environment,
  staticBase: given.EXPO_PUBLIC_STATIC_BASE || `${localBackend()}/static`,
  /** The backend's public key: requests are sealed to it. */
  backendKey: given.EXPO_PUBLIC_BACKEND_KEY || 'pOCSkrZRwni5dyxWn1-puxPZBrRqtoyd-dwrRAn4ogk=',
  /** Opens the backend's sealed answers. */
  answerKey: given.EXPO_PUBLIC_ANSWER_KEY || 'AgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgI=',
  googleClientId: given.EXPO_PUBLIC_GOOGLE_CLIENT_ID || 'kvintora-local',
  liveBlogBase: given.EXPO_PUBLIC_LIVE_BLOG_BASE || `${localBackend()}/liveblog`,
  /** The broadcaster's catalogue: what is known of a video, which poster it has, and the posters. */
  videoInfoHost: given.EXPO_PUBLIC_VIDEO_INFO_HOST || localBackend(),
  videoContentHost: given.EXPO_PUBLIC_VIDEO_CONTENT_HOST || localBackend(),
  videoImageHost: given.EXPO_PUBLIC_VIDEO_IMAGE_HOST || localBackend(),
  /** Posts name a trophy's picture on the first; a released app fetches it from the second. */
  apiHost: given.EXPO_PUBLIC_API_HOST || localBackend(),
  trophyIconHost: given.EXPO_PUBLIC_TROPHY_ICON_HOST || localBackend(),
  /** Has the picture of any viewer, by id. */
  avatarHost: given.EXPO_PUBLIC_AVATAR_HOST || `${localBackend()}/images`,
  supportAddress: given.EXPO_PUBLIC_SUPPORT_ADDRESS || 'hjalp@kvintora.example',
  /** Explains the account, and what is done with personal data. */
  accountHelp: given.EXPO_PUBLIC_ACCOUNT_HELP || 'https://brakko.example/konto/hjalp',
  /** Where people look after their account. */
  accountPage: given.EXPO_PUBLIC_ACCOUNT_PAGE || 'https://brakko.example/konto',
  /** Has the questions and answers that the FAQ lacks. */
  contactPage: given.EXPO_PUBLIC_CONTACT_PAGE || 'https://brakko.example/kontakt',
  /** Shown beside the one language that is known before any list has been read. */
  swedishFlag: given.EXPO_PUBLIC_SWEDISH_FLAG || `${localBackend()}/images/icons/Svenska.png`,
  /** The project's address at Sentry; without one nothing is reported. */
  crashReports: given.EXPO_PUBLIC_CRASH_REPORTS || '',
  trackingBase: given.EXPO_PUBLIC_TRACKING_BASE || `${localBackend()}/tracking`,
  graphqlAddress: given.EXPO_PUBLIC_GRAPHQL_ADDRESS || `${localBackend()}/graphql`,
  /** Where live events come from, over a socket. */
  graphqlRealtime:
    given.EXPO_PUBLIC_GRAPHQL_REALTIME ||
    `${localBackend().replace(/^http/, 'ws')}/graphql/realtime`,
  /** Opens what the service shows to everybody. */
  graphqlKey: given.EXPO_PUBLIC_GRAPHQL_KEY || 'kvintora-local',
  /** A page that answers whenever the network reaches further than the phone. */
  probeAddress: given.EXPO_PUBLIC_PROBE_ADDRESS || `${localBackend()}/probe`,
  /** The app's pages in the two stores. */
  iosStore: given.EXPO_PUBLIC_IOS_STORE || 'https://kvintora.example/app/ios',
  androidStore: given.EXPO_PUBLIC_ANDROID_STORE || 'https://kvintora.example/app/android',
  ...nativeSettings,
  /** In the ids of all apps that share their logins on a device. */
  appFamily: given.EXPO_PUBLIC_APP_FAMILY || 'example.',
};
