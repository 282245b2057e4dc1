import { existsSync } from 'node:fs';

import { buildSettings } from '../src/core/settings/buildSettings';

type Settings = Record<string, string | undefined>;

const NEEDED = [
  ...Object.keys(buildSettings),
  'GOOGLE_SERVICES_FILE',
  'GOOGLE_SERVICES_FILE_IOS',
  'BUILD_NUMBER',
];

/** Environments for trying the app. They may lack settings, and have stand-ins for signing in. */
const FOR_TRIALS = ['alpha', 'dev', 'local', 'staging'];

/** Android's store takes no higher build number, and after each upload only higher ones. */
const HIGHEST_BUILD = 2_100_000_000;

export const UNCHECKED = 'Nobody checks these settings, because EXPO_PUBLIC_ENVIRONMENT is';

/** How a setting must look. The first row that has its name counts. */
const FORMS: [names: RegExp, form: RegExp, fault: string][] = [
  [/_(BACKEND|ANSWER)_KEY$/, /^[\w-]{43}=$/, 'must be 32 bytes in URL-safe Base64'],
  [/_(KEY|FAMILY)$/, /./, ''],
  [/^BUILD_NUMBER$/, /^[1-9]\d*$/, 'must be a whole number'],
  [/_BUNDLE_ID$/, /^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/i, 'must look like "com.example.app"'],
  [/_CLIENT_ID$/, /\.apps\.googleusercontent\.com$/, 'must end with ".apps.googleusercontent.com"'],
  [/_SUPPORT_ADDRESS$/, /^[^\s@:]+@[^\s@]+$/, 'must be an e-mail address'],
  [/_REALTIME$/, /^wss:\/\/[^\s/]\S*$/i, 'must begin with "wss://"'],
  [/./, /^https:\/\/[^\s/]\S*$/i, 'must begin with "https://"'],
];

function faultOf(name: string, value: string): string | undefined {
  if (/^GOOGLE_SERVICES_FILE/.test(name)) return existsSync(value) ? undefined : 'names no file';
  const [, form, fault] = FORMS.find(([names]) => names.test(name))!;
  if (!form.test(value)) return fault;
  if (name === 'BUILD_NUMBER' && Number(value) > HIGHEST_BUILD) {
    return `must be at most ${HIGHEST_BUILD}`;
  }
  // The app adds "/…" to a BASE or a HOST, and the GraphQL service's own path has no "/" at its
  // end. The addresses for checking in must equal those in the codes, which end with "/".
  if (/_(BASE|HOST|GRAPHQL_\w+)$/.test(name) && value.endsWith('/')) return 'must not end with "/"';
  if (/_(ARENA|PARTNER)_/.test(name) && !value.endsWith('/')) return 'must end with "/"';
  return undefined;
}

function faultsOf(given: Settings, isForPhone: boolean): string[] {
  if (!given.EXPO_PUBLIC_ENVIRONMENT) {
    // On a phone, an app without a backend's address looks for the backend on the phone itself.
    const isLost = isForPhone && !given.EXPO_PUBLIC_BACKEND;
    return isLost || given.EXPO_PUBLIC_STATIC_BASE
      ? ['EXPO_PUBLIC_ENVIRONMENT is missing: "live" for a release']
      : [];
  }
  if (FOR_TRIALS.includes(given.EXPO_PUBLIC_ENVIRONMENT)) return [];
  if (given.EXPO_PUBLIC_ENVIRONMENT !== 'live') {
    return ['EXPO_PUBLIC_ENVIRONMENT must be "live" for a release'];
  }
  return NEEDED.flatMap((name) => {
    const fault = given[name] ? faultOf(name, given[name]) : 'is missing';
    return fault ? [`${name} ${fault}`] : [];
  });
}

/**
 * Whether this process runs the command by which the native projects put the app's code into a
 * release.
 */
const putsIntoApp = ({ argv }: { argv: string[] }) =>
  argv.includes('export:embed') && argv[argv.indexOf('--dev') + 1] === 'false';

/** Throws if a released build lacks a setting or has a wrong one, and names them all. */
export function checkRelease(given: Settings = process.env, isForPhone = putsIntoApp(process)) {
  const environment = given.EXPO_PUBLIC_ENVIRONMENT ?? '';
  // Expo swallows what is written to the console.
  if (FOR_TRIALS.includes(environment)) process.stderr.write(`${UNCHECKED} "${environment}".\n`);
  const faults = faultsOf(given, isForPhone);
  if (!faults.length) return;
  const error = new Error(`The settings (see .env.example) have faults:\n${faults.join('\n')}`);
  // Whoever fills in settings needs no stack trace.
  error.stack = '';
  throw error;
}
