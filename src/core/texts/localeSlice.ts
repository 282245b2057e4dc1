import * as v from '../shapes';
import { build } from '../settings/build';
import { action } from '../store/actions';
import { reducerOf } from '../store/reducerOf';

/** A language that the viewer can choose. */
export type LanguageEntry = v.Infer<typeof languageEntry>;
export const languageEntry = v.object({
  // The language's code is also the name of a folder on the device, so only these characters are
  // allowed.
  locale: v.pipe(
    v.string(),
    v.check((code) => /^[\w-]+$/.test(code)),
  ),
  v: v.numberOrText,
  name: v.fallback(v.string(), ''),
  iconUrl: v.fallback(v.string(), ''),
  short: v.maybe(v.string()),
});

export interface LocaleState {
  lng: string;
  /** In the order in which they were first added. */
  langs: LanguageEntry[];
  resources: Record<string, unknown>;
}

export const SWEDISH = 'se_sv';

export const initialLocale: LocaleState = {
  lng: SWEDISH,
  langs: [{ locale: SWEDISH, v: 0, name: 'Swedish', iconUrl: build.swedishFlag, short: 'sv' }],
  resources: {},
};

/** Turns a language's code from the published files, "se-SV", into the app's own form, "se_sv". */
export const normalised = (locale: string): string => locale.toLowerCase().replace('-', '_');

export const setLang = action<string>('setLang');
export const updateLangs = action<LanguageEntry>('updateLangs');

export const localeReducer = reducerOf(
  initialLocale,
  v.object({ lng: v.string(), langs: v.array(languageEntry) }),
  ({ lng, langs }) => ({ lng, langs }),
)
  .on(setLang, (state, lng) => ({ ...state, lng }))
  .on(updateLangs, (state, entry) => {
    const known = { ...entry, locale: normalised(entry.locale) };
    const isKnown = state.langs.some(({ locale }) => locale === known.locale);
    const langs = isKnown
      ? state.langs.map((lang) => (lang.locale === known.locale ? known : lang))
      : [...state.langs, known];
    return { ...state, langs };
  });

declare module '@/core/store/RootState' {
  interface RootState {
    locale: LocaleState;
  }
}
