/**
 * The settings from `.env` (`.env.example` explains them). A released build needs them all. For
 * other builds, `build.ts` has values for the local backend. Write out each whole name, as below:
 * the bundler looks for the text `process.env.EXPO_PUBLIC_…`, and puts the value in its place.
 */
export const buildSettings = {
  EXPO_PUBLIC_STATIC_BASE: process.env.EXPO_PUBLIC_STATIC_BASE,
  EXPO_PUBLIC_BACKEND_KEY: process.env.EXPO_PUBLIC_BACKEND_KEY,
  EXPO_PUBLIC_ANSWER_KEY: process.env.EXPO_PUBLIC_ANSWER_KEY,
  EXPO_PUBLIC_GOOGLE_CLIENT_ID: process.env.EXPO_PUBLIC_GOOGLE_CLIENT_ID,
  EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID: process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID,
  EXPO_PUBLIC_LIVE_BLOG_BASE: process.env.EXPO_PUBLIC_LIVE_BLOG_BASE,
  EXPO_PUBLIC_VIDEO_INFO_HOST: process.env.EXPO_PUBLIC_VIDEO_INFO_HOST,
  EXPO_PUBLIC_VIDEO_CONTENT_HOST: process.env.EXPO_PUBLIC_VIDEO_CONTENT_HOST,
  EXPO_PUBLIC_VIDEO_IMAGE_HOST: process.env.EXPO_PUBLIC_VIDEO_IMAGE_HOST,
  EXPO_PUBLIC_API_HOST: process.env.EXPO_PUBLIC_API_HOST,
  EXPO_PUBLIC_TROPHY_ICON_HOST: process.env.EXPO_PUBLIC_TROPHY_ICON_HOST,
  EXPO_PUBLIC_AVATAR_HOST: process.env.EXPO_PUBLIC_AVATAR_HOST,
  EXPO_PUBLIC_SUPPORT_ADDRESS: process.env.EXPO_PUBLIC_SUPPORT_ADDRESS,
  EXPO_PUBLIC_ACCOUNT_HELP: process.env.EXPO_PUBLIC_ACCOUNT_HELP,
  EXPO_PUBLIC_ACCOUNT_PAGE: process.env.EXPO_PUBLIC_ACCOUNT_PAGE,
  EXPO_PUBLIC_CONTACT_PAGE: process.env.EXPO_PUBLIC_CONTACT_PAGE,
  EXPO_PUBLIC_SWEDISH_FLAG: process.env.EXPO_PUBLIC_SWEDISH_FLAG,
  EXPO_PUBLIC_CRASH_REPORTS: process.env.EXPO_PUBLIC_CRASH_REPORTS,
  EXPO_PUBLIC_TRACKING_BASE: process.env.EXPO_PUBLIC_TRACKING_BASE,
  EXPO_PUBLIC_GRAPHQL_ADDRESS: process.env.EXPO_PUBLIC_GRAPHQL_ADDRESS,
  EXPO_PUBLIC_GRAPHQL_REALTIME: process.env.EXPO_PUBLIC_GRAPHQL_REALTIME,
  EXPO_PUBLIC_GRAPHQL_KEY: process.env.EXPO_PUBLIC_GRAPHQL_KEY,
  EXPO_PUBLIC_PROBE_ADDRESS: process.env.EXPO_PUBLIC_PROBE_ADDRESS,
  EXPO_PUBLIC_ARENA_ADDRESS: process.env.EXPO_PUBLIC_ARENA_ADDRESS,
  EXPO_PUBLIC_PARTNER_ADDRESS: process.env.EXPO_PUBLIC_PARTNER_ADDRESS,
  EXPO_PUBLIC_IOS_STORE: process.env.EXPO_PUBLIC_IOS_STORE,
  EXPO_PUBLIC_ANDROID_STORE: process.env.EXPO_PUBLIC_ANDROID_STORE,
  EXPO_PUBLIC_BUNDLE_ID: process.env.EXPO_PUBLIC_BUNDLE_ID,
  EXPO_PUBLIC_APP_FAMILY: process.env.EXPO_PUBLIC_APP_FAMILY,
};

/** Settings that the native projects need too. */
export const nativeSettings = {
  /**
   * The address in the QR codes of the arenas. After it come "?id=" and the code for checking in.
   */
  arenaAddress: buildSettings.EXPO_PUBLIC_ARENA_ADDRESS || 'https://arena.kvintora.example/',
  partnerAddress:
    buildSettings.EXPO_PUBLIC_PARTNER_ADDRESS ||
    'https://partner.kvintora.example/kvintora/checka-in/',
  bundleId: buildSettings.EXPO_PUBLIC_BUNDLE_ID || 'example.kvintora.app',
  googleIosClientId:
    buildSettings.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID || 'kvintora-local.apps.googleusercontent.com',
};

export const environment = process.env.EXPO_PUBLIC_ENVIRONMENT || 'local';
