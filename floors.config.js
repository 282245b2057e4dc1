/**
 * Who may import whom, for `depcruise`. It reads all files at once and includes imports of types,
 * which ESLint's rule for circles leaves out.
 */
const LOW = ['ui', 'backend', 'core', 'device', 'assets'];
const NO_FEATURE = ['app', 'frame', ...LOW].join('|');
/**
 * Matches a file in any other folder of `src` and captures the folder's name, which `$1` in
 * `only-state-and-parts` refers to. `src/songs/a.ts` gives "songs", while `src/ui/a.ts` doesn't
 * match. The inner group must stay non-capturing, or `$1` would change.
 */
const FEATURE = `^src/(?!(?:${NO_FEATURE})/)([^/]+)/`;

/** A test may use the real store, which imports everything. */
const TEST = '\\.test\\.tsx?$';

const never = (name, comment, from, to) => ({ name, comment, severity: 'error', from, to });

/**
 * `mayUse` lists what is allowed: an import of anything else in `src` is reported, and imports
 * from outside `src` are left to other rules.
 */
const looksUp = (floor, mayUse) =>
  never(
    'imports-point-down',
    'Move what is needed down, or let the higher floor hand it down at the start.',
    { path: floor, pathNot: TEST },
    { path: '^src/', pathNot: mayUse },
  );

// The order of LOW is the order of the floors, because each may import itself and those after it:
// `ui` all five, `device` only `device` and `assets`, `assets` only itself. The browser's settings
// pick `no-circle` by its name, so renaming it here would leave them without a rule.
module.exports = {
  forbidden: [
    never('no-circle', 'Move what both need into a file below them.', {}, { circular: true }),
    looksUp('^src/frame/', '^src/(?!app/)'),
    looksUp(FEATURE, '^src/(?!app/|frame/)'),
    ...LOW.map((floor, index) =>
      looksUp(`^src/${floor}/`, `^src/(${LOW.slice(index).join('|')})/`),
    ),
    never(
      'only-state-and-parts',
      'Of another feature, a feature takes only state/ and parts/.',
      { path: FEATURE },
      { path: FEATURE, pathNot: ['^src/$1/', '^src/[^/]+/(state|parts)/'] },
    ),
    never(
      'state-knows-no-screen',
      'State is there from the start, and would bring the screen along.',
      { path: '^src/[^/]+/state/', pathNot: TEST },
      { path: FEATURE, pathNot: '^src/[^/]+/state/' },
    ),
    never(
      'runs-without-a-screen',
      'A push message can start the app before it has a screen to measure. Take `core/platform`.',
      { path: '^src/app/start/withoutScreen\\.ts$' },
      { path: '^src/(core/deviceMetrics|device/keyboard/)', reachable: true },
    ),
    never(
      'app-stands-alone',
      'The app talks to the backend over HTTP only, and takes its pictures ready drawn.',
      { path: '^src/', pathNot: TEST },
      { path: '^(server|scripts|e2e|art)/', pathNot: '^art/tables/' },
    ),
    never(
      'server-reads-the-rules',
      'The backend plays services of others. Only what both must agree on is said once, in the app.',
      { path: '^server/' },
      { path: '^src/', pathNot: '^src/core/contest/rules\\.ts$' },
    ),
    never(
      'art-knows-nobody',
      'Art knows none of its users.',
      { path: '^art/' },
      { path: '^(src|server|scripts|e2e)/' },
    ),
  ],
  options: {
    includeOnly: '^(src|server|scripts|e2e|art)/.*\\.tsx?$',
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
  },
};
