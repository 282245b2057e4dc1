import { buildSettings } from '../src/core/settings/buildSettings';

type Settings = Record<string, string | undefined>;

const NEEDED = [
  ...Object.keys(buildSettings),
  'GOOGLE_SERVICES_FILE',
  'GOOGLE_SERVICES_FILE_IOS',
  'BUILD_NUMBER',
];

/** Any text will do. All other settings are addresses. */
const TEXTS = new Set([
  'EXPO_PUBLIC_BACKEND_KEY',
  'EXPO_PUBLIC_ANSWER_KEY',
  'EXPO_PUBLIC_GOOGLE_CLIENT_ID',
  'EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID',
  'EXPO_PUBLIC_SUPPORT_ADDRESS',
  'EXPO_PUBLIC_GRAPHQL_KEY',
  'EXPO_PUBLIC_BUNDLE_ID',
  'EXPO_PUBLIC_APP_FAMILY',
  'GOOGLE_SERVICES_FILE',
  'GOOGLE_SERVICES_FILE_IOS',
]);

function faultOf(name: string, value: string): string | undefined {
  if (TEXTS.has(name)) return undefined;
  if (name === 'BUILD_NUMBER') {
    return /^[1-9]\d*$/.test(value) ? undefined : 'must be a whole number';
  }
  const scheme = name === 'EXPO_PUBLIC_GRAPHQL_REALTIME' ? 'wss://' : 'https://';
  const rest = value.toLowerCase().startsWith(scheme) && value.slice(scheme.length);
  return rest && /^[^\s/]+\S*$/.test(rest) ? undefined : `must begin with "${scheme}"`;
}

function faultsOf(given: Settings, isForPhone: boolean): string[] {
  if (!given.EXPO_PUBLIC_ENVIRONMENT) {
    // On a phone, an app without a backend's address looks for it on the phone itself.
    const isLost = isForPhone && !given.EXPO_PUBLIC_BACKEND;
    return isLost || given.EXPO_PUBLIC_STATIC_BASE
      ? ['EXPO_PUBLIC_ENVIRONMENT is missing: "live" for a release']
      : [];
  }
  if (given.EXPO_PUBLIC_ENVIRONMENT !== 'live') return [];
  return NEEDED.flatMap((name) => {
    const fault = given[name] ? faultOf(name, given[name]) : 'is missing';
    return fault ? [`${name} ${fault}`] : [];
  });
}

/** The native projects run this command to put the app's code into a release. */
const putsIntoApp = ({ argv }: { argv: string[] }) =>
  argv.includes('export:embed') && argv[argv.indexOf('--dev') + 1] === 'false';

/** Throws if a released build lacks a setting or has a wrong one, and names them all. */
export function checkRelease(given: Settings = process.env, isForPhone = putsIntoApp(process)) {
  const faults = faultsOf(given, isForPhone);
  if (!faults.length) return;
  const error = new Error(`The settings (see .env.example) have faults:\n${faults.join('\n')}`);
  // Who fills in settings needs no places in the code.
  error.stack = '';
  throw error;
}
