/** Every country that an artist may come from. */
const CODES =
  'ad al am at au az ba be bg by ch cs cy cz de dk ee es fi fr gb ge gr hr hu ie il is it lt lu lv ' +
  'ma mc md me mk mt nl no pl pt ro rs ru se si sk sm tr ua yu';

/**
 * Two countries that no longer exist: the language data has them under the names of their
 * successors.
 */
const gone = {
  sv: { cs: 'Serbien och Montenegro', yu: 'Jugoslavien' },
  en: { cs: 'Serbia and Montenegro', yu: 'Yugoslavia' },
};

export function countryNames(language: 'sv' | 'en'): Record<string, string> {
  const names = new Intl.DisplayNames(language, { type: 'region' });
  const today = CODES.split(' ').map((code) => [code, names.of(code.toUpperCase())]);
  return { ...Object.fromEntries(today), ...gone[language] };
}
