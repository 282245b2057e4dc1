import i18next, { type BackendModule, type ResourceKey } from 'i18next';

import { files } from '@/device/storage/files';
import { SWEDISH } from './localeSlice';
import { textsChanged } from './texts';

export type LanguageTexts = ResourceKey;

/** The device's own copy of a language's texts. */
export const copyOf = (locale: string): string => `locales/${locale}/${locale}.json`;

export const readCopy = (locale: string): Promise<LanguageTexts | null> =>
  files
    .read(copyOf(locale))
    .then((text) => JSON.parse(text))
    .catch(() => null);

/** Reads a language's texts from its copy. Without a copy, the language has no texts yet. */
const copies: BackendModule = {
  type: 'backend',
  init: () => undefined,
  read: (locale, _namespace, done) =>
    void readCopy(locale).then((texts) => done(null, texts ?? {})),
};

/** Texts come from this language, then from Swedish, then from the code that asks for them. */
export async function setUpTranslations(lng: string): Promise<void> {
  await i18next.use(copies).init({
    lng,
    fallbackLng: SWEDISH,
    load: 'currentOnly',
    ns: 'translation',
    defaultNS: 'translation',
    interpolation: { escapeValue: false },
    // The files write plural keys in the older layout: "friends" and "friends_plural".
    compatibilityJSON: 'v3',
    resources: {},
    partialBundledLanguages: true,
  });
  textsChanged();
}

/** Replaces the texts of a language, so that removed ones are gone. */
export function replaceLanguage(locale: string, texts: LanguageTexts): void {
  i18next.removeResourceBundle(locale, 'translation');
  i18next.addResourceBundle(locale, 'translation', texts);
  textsChanged();
}

export async function changeLanguage(locale: string): Promise<void> {
  await i18next.changeLanguage(locale);
  textsChanged();
}
