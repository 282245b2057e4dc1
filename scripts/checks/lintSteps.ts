import { command, type Step } from './steps';

interface Options {
  cached: boolean;
  /** Only for checks that can look at single files. */
  places?: string[];
}

const CODE = ['src', 'server', 'scripts', 'e2e', 'art'];
const CACHE = ['--cache', '--cache-strategy=content'];

/**
 * With `cached`, files that passed and haven't changed are skipped. That can miss what a change
 * does to another file, such as an import that no longer works. So the whole test run uses no
 * cache.
 */
export function lintSteps({ cached, places = ['.'] }: Options): Step[] {
  const cache = (name: string) =>
    cached ? [...CACHE, `--cache-location=node_modules/.cache/${name}`] : [];
  return [
    command('Lint', 'eslint', ...places, '--max-warnings=0', ...cache('eslint')),
    command('Floors and circles', 'depcruise', '-c', 'floors.config.js', '-T', 'err-long', ...CODE),
    command(
      'Circles in the browser',
      'depcruise',
      '-c',
      'floors.web.config.js',
      '-T',
      'err',
      'src',
    ),
    command('Format', 'prettier', '--check', ...places, ...cache('prettier-check')),
    command('Unused code', 'knip', '--no-progress'),
    command('Code for tests alone', 'knip', '--no-progress', '--production'),
    command('English texts', 'tsx', 'scripts/checks/english.ts'),
  ];
}
