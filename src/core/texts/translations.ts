import i18next, { type BackendModule, type ResourceKey } from 'i18next';

import { files } from '@/device/storage/files';
import { SWEDISH } from './localeSlice';
import { textsChanged } from './texts';

export type LanguageTexts = ResourceKey;

/** The path at which the device keeps a copy of a language's texts. */
export const copyOf = (locale: string): string => `locales/${locale}/${locale}.json`;

export const readCopy = (locale: string): Promise<LanguageTexts | null> =>
  files
    .read(copyOf(locale))
    .then((text) => JSON.parse(text))
    .catch(() => null);

/** Reads a language's texts from the copy on the device. Without a copy, there are none yet. */
const copies: BackendModule = {
  type: 'backend',
  init: () => undefined,
  read: (locale, _namespace, done) =>
    void readCopy(locale).then((texts) => done(null, texts ?? {})),
};

/**
 * Chooses the language of the texts. A text that is missing in it shows in Swedish and, if it is
 * missing there too, as it stands in the code.
 */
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

/** If the new texts were only added, texts that are no longer in the file would stay. */
export function replaceLanguage(locale: string, texts: LanguageTexts): void {
  i18next.removeResourceBundle(locale, 'translation');
  i18next.addResourceBundle(locale, 'translation', texts);
  textsChanged();
}

export async function changeLanguage(locale: string): Promise<void> {
  await i18next.changeLanguage(locale);
  textsChanged();
}
