import { setDateLocale } from '@/core/calendar';
import { setLangInitDone } from '@/core/life/lifeActions';
import { startWait } from '@/core/life/startWait';
import { keepAsking } from '@/core/life/tries';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import {
  languageEntry,
  normalised,
  setLang,
  SWEDISH,
  updateLangs,
  type LanguageEntry,
} from '@/core/texts/localeSlice';
import {
  changeLanguage,
  copyOf,
  readCopy,
  replaceLanguage,
  setUpTranslations,
  type LanguageTexts,
} from '@/core/texts/translations';
import { membersOf } from '@/core/values/failures';
import { integer } from '@/core/values/numbers';
import { files } from '@/device/storage/files';
import { readUncached } from './http/send';

const SETTLE = 1000;

const languageFile = v.object({ translation: v.object({}) });

const languageList = v.union([v.listOf(languageEntry), v.tableOf(languageEntry)]);

const requestLocaleFile = <Of extends v.Shape>(name: string, shape: Of) =>
  readUncached(`${globalStore.getState().app.settings?.i18n}/${name}`, shape);

/**
 * @public Reads a file of the locale service, such as the FAQ. Today the FAQ comes with the
 * language's texts.
 */
export const requestLocaleFileFAQ = <Of extends v.Shape>(
  name: string,
  shape: Of,
  folder?: string,
) =>
  readUncached(
    [globalStore.getState().app.settings?.locale, folder, name].filter(Boolean).join('/'),
    shape,
  );

/** Downloads the texts of a language, and lists the language for the viewer to choose. */
const fetchLang =
  (entry: LanguageEntry, copy: LanguageTexts | null): Thunk =>
  async (dispatch) => {
    const locale = normalised(entry.locale);
    const { translation } = await requestLocaleFile(
      `${entry.locale}_i18n_${entry.v}.json`,
      languageFile,
    );
    // If the device is full, the app has these texts only until it ends.
    if (!copy) await files.write(copyOf(locale), JSON.stringify(translation)).catch(() => {});
    dispatch(updateLangs(entry));
    replaceLanguage(locale, copy ?? translation);
  };

const bringUpToDate =
  (entry: LanguageEntry, known: LanguageEntry[]): Thunk =>
  async (dispatch) => {
    const locale = normalised(entry.locale);
    const isCurrent = (held: unknown) => integer(membersOf(held).v) === integer(entry.v);
    const found = await readCopy(locale);
    const copy = isCurrent(found) ? found : null;
    const stored = known.find((lang) => lang.locale === locale);
    if (copy && isCurrent(stored)) replaceLanguage(locale, copy);
    else await dispatch(fetchLang(entry, copy));
  };

/**
 * Updates the texts of all languages that the locale service lists. If that fails for a language,
 * its old texts stay, and this rejects.
 */
export const updateTexts = (): Thunk => async (dispatch, getState) => {
  const { langs = [] } = getState().locale;
  const list = await requestLocaleFile('master_languages.json', languageList);
  const entries = Object.values<LanguageEntry>(list);
  const updates = await Promise.allSettled(
    entries.map((entry) => dispatch(bringUpToDate(entry, langs))),
  );
  const failed = updates.find((update) => update.status === 'rejected');
  if (failed) throw failed.reason;
};

let stopUpdating = () => {};

/** Sets up texts and dates for the stored language. Newer texts are downloaded afterwards. */
export const initLocale = (): Thunk => async (dispatch, getState) => {
  const { lng = SWEDISH, langs = [] } = getState().locale;
  setDateLocale(langs.find(({ locale }) => locale === lng)?.short);
  try {
    await setUpTranslations(lng);
    void startWait(SETTLE).then(() => dispatch(setLangInitDone(true)));
  } catch {
    dispatch(setLangInitDone(-1));
  }
  stopUpdating();
  stopUpdating = keepAsking(
    () => dispatch(updateTexts()),
    () => {},
  );
};

/** Changes the language, now and for the next start. */
export const selectedLng =
  (locale: string): Thunk =>
  async (dispatch) => {
    await changeLanguage(locale);
    dispatch(setLang(locale));
  };
