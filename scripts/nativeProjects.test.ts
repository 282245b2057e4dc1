/*
 * Makes the Android and iOS projects with Expo's prebuild in temporary folders, and checks the
 * generated files by their text, without building an app. `beforeAll` makes one pair with a full
 * set of release settings and keeps its folder in `released`, where `read` and the helpers on top
 * of it look by default. The tests share that folder, so they must only read from it. Tests that
 * need missing or wrong settings make a folder of their own. The temporary folders are noted in
 * `folders`, and `afterAll` removes them.
 */
import { spawnSync } from 'node:child_process';
import * as fs from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

import sharp from 'sharp';

/**
 * All permissions that the app may ask Android for. Add a new one only on purpose, with its reason.
 */
const ANDROID_PERMISSIONS = [
  'ACCESS_NETWORK_STATE', // whether there is a connection
  'ACCESS_WIFI_STATE', // whether there is a connection
  'HIGH_SAMPLING_RATE_SENSORS', // the shine of a card's badges
  'INTERNET',
  'POST_NOTIFICATIONS', // push messages
  'VIBRATE', // the heart's vibration
  'WAKE_LOCK', // push messages while the phone sleeps
  'WRITE_EXTERNAL_STORAGE', // saving a picture, up to Android 12
];
/**
 * Keep this sorted, like the Android list: the last test compares both with sorted names.
 */
const IOS_PERMISSIONS = [
  'NSMotionUsageDescription', // turning and tilting the phone
  'NSPhotoLibraryAddUsageDescription', // saving a picture
  'NSPhotoLibraryUsageDescription', // never asked, but Apple wants it of an app that could ask
];

const ROOT = resolve(__dirname, '..');
/**
 * A test compares the copy in the Android project with this text, character by character.
 */
const PUSH_FILE = '{"project_info":{"project_id":"kvintora"}}';
const PUSH_FILE_IOS = '<plist version="1.0"><dict></dict></plist>';

const EXPO = join(ROOT, 'node_modules/expo/bin/cli');
/**
 * A build from Xcode or a new terminal has only this environment, not what another terminal
 * exported.
 */
const BARE: NodeJS.ProcessEnv = {
  NODE_ENV: 'production',
  PATH: process.env.PATH,
  HOME: tmpdir(),
  EXPO_OFFLINE: '1',
};

const folders: string[] = [];
afterAll(() => folders.forEach((folder) => fs.rmSync(folder, { recursive: true })));

/**
 * Waits for the command to end, and doesn't throw if it fails: the callers look at `status` and
 * `stderr`.
 */
const runExpo = (folder: string, ...args: string[]) =>
  spawnSync(process.execPath, [EXPO, ...args], { cwd: folder, env: BARE, encoding: 'utf8' });

/**
 * Replaces the whole `.env`, so nothing of an earlier call remains. Without settings the file is
 * there, but empty.
 */
const set = (folder: string, settings: Record<string, string>) => {
  const lines = Object.entries(settings).map(([name, value]) => `${name}=${value}\n`);
  fs.writeFileSync(join(folder, '.env'), lines.join(''));
};

/** Makes the native projects in a folder of their own, and returns it. */
function makeProjects(settings: Record<string, string>): string {
  const folder = fs.mkdtempSync(join(tmpdir(), 'kvintora-'));
  folders.push(folder);
  // These are copies, because prebuild may change `package.json`, and that must not reach the
  // repository.
  for (const name of ['app.config.ts', 'package.json', 'src']) {
    fs.cpSync(join(ROOT, name), join(folder, name), { recursive: true });
  }
  // A link spares copying all the packages.
  for (const name of ['node_modules', 'scripts']) {
    fs.symlinkSync(join(ROOT, name), join(folder, name));
  }
  fs.writeFileSync(join(folder, 'push.json'), PUSH_FILE);
  fs.writeFileSync(join(folder, 'push.plist'), PUSH_FILE_IOS);
  set(folder, settings);
  // `--no-install` skips installing packages and pods, which the text of the projects doesn't
  // need.
  const { status, stderr } = runExpo(folder, 'prebuild', '--no-install');
  if (status !== 0) throw new Error(stderr);
  return folder;
}

let released: string;
/**
 * The default is looked up at each call, so it is the folder that `beforeAll` has set by then.
 * `resolve` ignores the folder if `file` is absolute, which lets tests read from the repository
 * too.
 */
const read = (file: string, folder = released) => fs.readFileSync(resolve(folder, file), 'utf8');
const manifest = () => read('android/app/src/main/AndroidManifest.xml');
const plist = () => read('ios/Kvintora/Info.plist');
/**
 * The folders `example/live` follow from the bundle id `example.live` that `beforeAll` sets.
 */
const kotlin = (name: string) => read(`android/app/src/main/java/example/live/${name}.kt`);

beforeAll(() => {
  const settings = fs.readFileSync(join(ROOT, 'src/core/settings/buildSettings.ts'), 'utf8');
  // Every setting that the source mentions gets a web address first. The entries after the spread
  // replace those that need another form, so they must stay behind it. A new setting needs an
  // entry only if an address doesn't suit it.
  const names = settings.match(/EXPO_PUBLIC_\w+/g) ?? [];
  released = makeProjects({
    ...Object.fromEntries(names.map((name) => [name, 'https://a.example'])),
    EXPO_PUBLIC_ENVIRONMENT: 'live',
    EXPO_PUBLIC_GRAPHQL_REALTIME: 'wss://a.example',
    EXPO_PUBLIC_ARENA_ADDRESS: 'https://arena.example/',
    EXPO_PUBLIC_PARTNER_ADDRESS: 'https://partner.example/in/',
    EXPO_PUBLIC_BACKEND_KEY: `${'a'.repeat(43)}=`,
    EXPO_PUBLIC_ANSWER_KEY: `${'a'.repeat(43)}=`,
    EXPO_PUBLIC_BUNDLE_ID: 'example.live',
    EXPO_PUBLIC_SUPPORT_ADDRESS: 'help@a.example',
    EXPO_PUBLIC_GOOGLE_CLIENT_ID: '6.apps.googleusercontent.com',
    EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID: '7.apps.googleusercontent.com',
    GOOGLE_SERVICES_FILE: './push.json',
    GOOGLE_SERVICES_FILE_IOS: './push.plist',
    BUILD_NUMBER: '712',
    SENTRY_AUTH_TOKEN: 'token',
  });
}, 300_000);

test('both stores get the build number', () => {
  // With `m`, `$` matches at the end of a line, so 7120 would not pass for 712.
  expect(read('android/app/build.gradle')).toMatch(/versionCode 712$/m);
  expect(plist()).toMatch(/CFBundleVersion<\/key>\s*<string>712</);
});

test('each project makes its code with the settings of the file, and stops without them', () => {
  expect(read('android/app/build.gradle')).toContain('bundleCommand = "export:embed"');
  expect(read('ios/Kvintora.xcodeproj/project.pbxproj')).toContain('export:embed');
  const folder = fs.mkdtempSync(join(tmpdir(), 'kvintora-'));
  folders.push(folder);
  // Links do for all of it here, as this folder gets no native projects.
  for (const name of ['app.config.ts', 'package.json', 'src', 'node_modules', 'scripts']) {
    fs.symlinkSync(join(ROOT, name), join(folder, name));
  }
  const makeCode = (settings: Record<string, string>) => {
    set(folder, settings);
    const flags = ['--platform', 'ios', '--dev', 'false', '--entry-file', 'index.ts'];
    return runExpo(folder, 'export:embed', ...flags, '--bundle-output', 'main.jsbundle');
  };
  // The environment is there this time, so the check gets as far as the build number, which is no
  // number.
  const given = { EXPO_PUBLIC_ENVIRONMENT: 'live', BUILD_NUMBER: 'x' };
  // `BARE` passes on no settings from the terminal, so an empty `.env` means that there are none
  // at all.
  expect(makeCode({})).toMatchObject({
    status: 1,
    stderr: expect.stringContaining('EXPO_PUBLIC_ENVIRONMENT is missing'),
  });
  expect(makeCode(given)).toMatchObject({
    status: 1,
    stderr: expect.stringContaining('BUILD_NUMBER must be a whole number'),
  });
}, 300_000);

test('the links for checking in open the app', () => {
  // `s` lets the dot cross line breaks, and the lazy `.*?` stops at the first closing tag. A
  // greedy one would take both filters for a single match. The comparison below wants exactly two,
  // in this order.
  const verified = manifest().match(/<intent-filter[^>]*autoVerify="true".*?<\/intent-filter>/gs);
  expect(verified).toEqual([
    expect.stringMatching(/scheme="https" android:host="arena.example"/),
    expect.stringMatching(/host="partner.example" android:pathPrefix="\/in\/"/),
  ]);
  // Unlike Android's filter, an entry here names only the host. The path `/in/` doesn't show in
  // it.
  expect(read('ios/Kvintora/Kvintora.entitlements').match(/applinks:[^<]+/g)).toEqual([
    'applinks:arena.example',
    'applinks:partner.example',
  ]);
});

test("push messages and Google's answer find the app", () => {
  expect(read('android/app/google-services.json')).toBe(PUSH_FILE);
  expect(read('android/app/build.gradle')).toContain('com.google.gms.google-services');
  expect(read('ios/Kvintora/GoogleService-Info.plist')).toBe(PUSH_FILE_IOS);
  expect(read('ios/Kvintora/Kvintora.entitlements')).toContain('aps-environment');
  // Google's answer comes back through a scheme that is the iOS client id turned round:
  // `7.apps.googleusercontent.com` becomes `com.googleusercontent.apps.7`.
  expect(plist()).toContain('<string>com.googleusercontent.apps.7</string>');
});

test('an iPhone starts with scenes, and hears of the message that was tapped', () => {
  expect(plist()).toMatch(
    /UIApplicationSceneManifest<\/key>[\s\S]*UISceneDelegateClassName<\/key>\s*<string>EXExpoAppSceneDelegate</,
  );
  // iOS reports the tapped message only to a listener that is there before the launch has ended.
  const launch = /didFinishLaunchingWithOptions launchOptions[\s\S]*?return super.application/;
  // Takes only the text from the launch method's parameters to its `return`, so a call elsewhere
  // doesn't count. If the method isn't found, the text is empty, there are no names, and the
  // comparison fails.
  const code = launch.exec(read('ios/Kvintora/AppDelegate.swift'))?.[0] ?? '';
  const names = [...code.matchAll(/NS(?:Class|Selector)FromString\("(\w+)"\)/g)].map(
    ([, name]) => name,
  );
  // Swift looks these up by name at run time, so no compiler would notice if the package renamed
  // one. Hence the check below that the package's header still declares each of them.
  expect(names).toEqual(['RNFBMessagingUNUserNotificationCenter', 'sharedInstance', 'observe']);
  const firebase = 'node_modules/@react-native-firebase/messaging/ios/RNFBMessaging';
  const listener = read(join(ROOT, firebase, 'RNFBMessaging+UNUserNotificationCenter.h'));
  for (const name of names) expect(listener).toMatch(new RegExp(`(@interface |\\))${name}\\b`));
});

test('Android keeps the last link, hides its bar again, and looks after its connections', () => {
  const activity = kotlin('MainActivity');
  // The app's icon brings no data, and must not replace a link.
  expect(activity).toMatch(
    /fun onNewIntent\([^)]*\) {\s*if \(intent.data != null \|\| intent.extras != null\) setIntent\(intent\)/,
  );
  expect(activity).toMatch(
    /fun onWindowFocusChanged[\s\S]*TRANSIENT[\s\S]*hide\(.*statusBars\(\)\)/,
  );
  // Each HTTP client needs a queue of its own. In a shared one pictures would hold up calls, and
  // the app couldn't end a call.
  expect(kotlin('MainApplication')).toMatch(
    /ClientFactory {[^}]*\.dispatcher\(Dispatcher\(\).*maxRequestsPerHost[\s\S]*sendOnce[\s\S]*pingInterval\([\s\S]*loadReactNative\(this\)/,
  );
});

test("Android's theme measures texts as the app does, and is light on a dark phone too", () => {
  const theme = /<style name="AppTheme"[\s\S]*?<\/style>/;
  // Cut out this one style first, so that a match in another style of the file can't count.
  const style = theme.exec(read('android/app/src/main/res/values/styles.xml'))?.[0];
  // `Light`, not `DayNight`, which would follow the phone's dark mode.
  expect(style).toContain('parent="Theme.AppCompat.Light.NoActionBar"');
  expect(style).toMatch(/"android:useBoundsForWidth"[^>]*>false</);
});

test('the dark start screen is whole, and nothing white follows it', async () => {
  // Android shows only a circle in the middle, two thirds as wide as the picture.
  const logo = join(released, 'android/app/src/main/res/drawable-mdpi/splashscreen_logo.png');
  const { data, info } = await sharp(logo).raw().toBuffer({ resolveWithObject: true });
  // Pixels count from 0, so a picture 288 wide has its middle at 143.5. It serves for both
  // directions, which takes a square picture.
  const middle = (info.width - 1) / 2;
  // The distance of each visible pixel from the middle. The fourth channel is the opacity, and up
  // to 8 of 255 counts as invisible, which gives 0. `at` runs row by row: with a width of 288,
  // pixel 300 lies in column 12 of row 1.
  const reach = Array.from({ length: info.width * info.height }, (_, at) =>
    data[at * info.channels + 3]! > 8
      ? Math.hypot((at % info.width) - middle, Math.floor(at / info.width) - middle)
      : 0,
  );
  // A circle two thirds as wide as the picture has a radius of one third: 96 pixels for a width of
  // 288.
  expect(Math.max(...reach)).toBeLessThan(info.width / 3);

  const values = 'android/app/src/main/res/values';
  expect(read(`${values}/styles.xml`)).toContain('windowBackground">@color/activityBackground<');
  expect(read(`${values}/colors.xml`)).toMatch(/activityBackground">#0E1340</);
  expect(read('ios/Kvintora/AppDelegate.swift')).toMatch(
    /func customize[\s\S]*backgroundColor = UIColor\(named: "SplashScreenBackground"\)/,
  );
  // `UIColor(named:)` gives nil for a colour that isn't among the assets, so the line in Swift
  // alone proves too little.
  expect(
    fs.existsSync(join(released, 'ios/Kvintora/Images.xcassets/SplashScreenBackground.colorset')),
  ).toBe(true);
});

test('both projects upload their source maps', () => {
  // This depends on the `SENTRY_AUTH_TOKEN` from `beforeAll`. The next test makes the projects
  // without it.
  expect(read('android/app/build.gradle')).toContain('"sentry.gradle"');
  expect(read('ios/Kvintora.xcodeproj/project.pbxproj')).toContain('/scripts/sentry-xcode.sh');
});

test("without Firebase's files and Sentry's token the projects are made too, and do without", () => {
  // `makeProjects` puts both push files into the folder even now. What is missing are the settings
  // that name them.
  const folder = makeProjects({});
  const bare = (file: string) => read(file, folder);
  expect(bare('android/app/build.gradle')).not.toContain('sentry');
  expect(bare('ios/Kvintora.xcodeproj/project.pbxproj')).not.toContain('sentry');
  expect(bare('android/app/build.gradle')).not.toContain('com.google.gms.google-services');
  expect(bare('ios/Kvintora.xcodeproj/project.pbxproj')).not.toContain('GoogleService-Info');
  // `configure()` fails at the start of the app if its file is missing, so the call must stand
  // inside the check for that file.
  expect(bare('ios/Kvintora/AppDelegate.swift')).toMatch(
    /if Bundle.main.path\(forResource: "GoogleService-Info".*\s*FirebaseApp.configure\(\)[^}]*}/,
  );
}, 300_000);

test('no phone mirrors the app, whatever its language', () => {
  expect(manifest()).toMatch(/<application [^>]*android:supportsRtl="false"/);
  // A package may declare another value, and the merging of the manifests would stop at the
  // conflict without `tools:replace`.
  expect(manifest()).toMatch(/<application [^>]*tools:replace="[^"]*android:supportsRtl/);
  // The pattern spans the whole array, so a third language, or another order, fails.
  expect(plist()).toMatch(
    /CFBundleLocalizations<\/key>\s*<array>\s*<string>sv<\/string>\s*<string>en<\/string>\s*<\/array>/,
  );
  expect(plist()).toMatch(/CFBundleAllowMixedLocalizations<\/key>\s*<false/);
});

test('the back gesture reaches the app, and tablets keep it upright', () => {
  expect(manifest()).toContain('android:enableOnBackInvokedCallback="false"');
  expect(manifest()).toMatch(
    /<application [\s\S]*<property android:name="android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY" android:value="true"\/>[\s\S]*<\/application>/,
  );
  // An iPad heeds a fixed orientation only if the app claims the full screen.
  expect(plist()).toMatch(/UIRequiresFullScreen<\/key>\s*<true/);
});

// Both stores want a reason from an app that plays in the background, and ours never does.
test('nothing is declared to play in the background', () => {
  expect(manifest()).not.toMatch(/PlaybackService|supportsPictureInPicture/);
  expect(plist()).not.toContain('<string>audio</string>');
});

test('a released build speaks no clear text', () => {
  expect(manifest()).toContain('android:usesCleartextTraffic="false"');
  // `match` returns null if nothing is found. So no key such as `NSAllowsArbitraryLoads` may be
  // there with the value true.
  expect(plist().match(/NSAllows\w+<\/key>\s*<true/g)).toBeNull();
});

test('the permissions are the written ones', () => {
  // The build adds the permissions of each package.
  const ofPackages = Object.keys(JSON.parse(read(join(ROOT, 'package-lock.json'))).packages)
    .map((folder) => join(ROOT, folder, 'android/src/main/AndroidManifest.xml'))
    .filter((file) => fs.existsSync(file))
    .map((file) => read(file));
  // The generated manifest alone doesn't show what the packages add, because they are merged only
  // during the build. So the tags of all manifests are collected here.
  const tags = [manifest(), ...ofPackages].join().match(/<uses-permission[^>]*>/g) ?? [];
  // Android's own prefix is cut off: `android.permission.INTERNET` becomes `INTERNET`. Any other
  // name stays whole, and so stands out in the comparison.
  const nameOf = (tag: string) => /name="(?:android\.permission\.)?([^"]+)"/.exec(tag)?.[1];
  // Such a tag takes the permission away from every package, so its name is dropped wherever it
  // occurs.
  const removed = tags.filter((tag) => tag.includes('tools:node="remove"')).map(nameOf);
  const asked = new Set(tags.map(nameOf).filter((name) => !removed.includes(name)));
  expect([...asked].sort()).toEqual(ANDROID_PERMISSIONS);
  expect(
    plist()
      .match(/NS\w+UsageDescription/g)
      ?.sort(),
  ).toEqual(IOS_PERMISSIONS);
});
