import { localBackend } from '@/device/network/localBackend';
import { buildSettings as given, environment, nativeSettings } from './buildSettings';

/**
 * The build's settings, from the variables `EXPO_PUBLIC_…`. If one isn't set, its default fits the
 * local backend.
 */
export const build = {
  environment,
  staticBase: given.EXPO_PUBLIC_STATIC_BASE || `${localBackend()}/static`,
  /** The backend's public key, which encrypts requests. */
  backendKey: given.EXPO_PUBLIC_BACKEND_KEY || 'pOCSkrZRwni5dyxWn1-puxPZBrRqtoyd-dwrRAn4ogk=',
  /** Decrypts the backend's answers. */
  answerKey: given.EXPO_PUBLIC_ANSWER_KEY || 'AgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgI=',
  googleClientId: given.EXPO_PUBLIC_GOOGLE_CLIENT_ID || 'kvintora-local',
  liveBlogBase: given.EXPO_PUBLIC_LIVE_BLOG_BASE || `${localBackend()}/liveblog`,
  /**
   * The broadcaster has three hosts for its videos: one for facts about a video, one for the name
   * of its still picture, and one for the picture itself.
   */
  videoInfoHost: given.EXPO_PUBLIC_VIDEO_INFO_HOST || localBackend(),
  videoContentHost: given.EXPO_PUBLIC_VIDEO_CONTENT_HOST || localBackend(),
  videoImageHost: given.EXPO_PUBLIC_VIDEO_IMAGE_HOST || localBackend(),
  /**
   * In a post, the address of a trophy's picture begins with this host. But the pictures have
   * moved: a released app loads them from `trophyIconHost`.
   */
  apiHost: given.EXPO_PUBLIC_API_HOST || localBackend(),
  trophyIconHost: given.EXPO_PUBLIC_TROPHY_ICON_HOST || localBackend(),
  /** Has a picture of each viewer, by id. */
  avatarHost: given.EXPO_PUBLIC_AVATAR_HOST || `${localBackend()}/images`,
  supportAddress: given.EXPO_PUBLIC_SUPPORT_ADDRESS || 'hjalp@kvintora.example',
  /** A page about the account and personal data. */
  accountHelp: given.EXPO_PUBLIC_ACCOUNT_HELP || 'https://brakko.example/konto/hjalp',
  /** Where people manage their account. */
  accountPage: given.EXPO_PUBLIC_ACCOUNT_PAGE || 'https://brakko.example/konto',
  /** For questions that the FAQ doesn't answer. */
  contactPage: given.EXPO_PUBLIC_CONTACT_PAGE || 'https://brakko.example/kontakt',
  /** The flag beside Swedish until the list of languages has been loaded. */
  swedishFlag: given.EXPO_PUBLIC_SWEDISH_FLAG || `${localBackend()}/images/icons/Svenska.png`,
  /** The project's DSN at Sentry. Without one, nothing is reported. */
  crashReports: given.EXPO_PUBLIC_CRASH_REPORTS || '',
  trackingBase: given.EXPO_PUBLIC_TRACKING_BASE || `${localBackend()}/tracking`,
  graphqlAddress: given.EXPO_PUBLIC_GRAPHQL_ADDRESS || `${localBackend()}/graphql`,
  /** Sends live events over a socket. */
  graphqlRealtime:
    given.EXPO_PUBLIC_GRAPHQL_REALTIME ||
    `${localBackend().replace(/^http/, 'ws')}/graphql/realtime`,
  /**
   * Sent to the GraphQL service in place of a viewer's token. With it, the service answers only
   * what everybody may see.
   */
  graphqlKey: given.EXPO_PUBLIC_GRAPHQL_KEY || 'kvintora-local',
  /** A page on the internet. If it answers, the phone has a connection. */
  probeAddress: given.EXPO_PUBLIC_PROBE_ADDRESS || `${localBackend()}/probe`,
  /** The app's pages in the two stores. */
  iosStore: given.EXPO_PUBLIC_IOS_STORE || 'https://kvintora.example/app/ios',
  androidStore: given.EXPO_PUBLIC_ANDROID_STORE || 'https://kvintora.example/app/android',
  ...nativeSettings,
  /** The apps that share their logins on a device all have this text in their ids. */
  appFamily: given.EXPO_PUBLIC_APP_FAMILY || 'example.',
};
