import { setDateLocale } from '@/core/calendar';
import { setLangInitDone } from '@/core/life/lifeActions';
import { startWait } from '@/core/life/startWait';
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
  reloadLanguage,
  setUpTranslations,
} from '@/core/texts/translations';
import { integer } from '@/core/values/numbers';
import { files } from '@/device/storage/files';
import { readPastCaches } from './http/send';

const SETTLE = 1000;

const languageFile = v.object({ translation: v.object({}) });

const languageList = v.union([v.listOf(languageEntry), v.tableOf(languageEntry)]);

const requestLocaleFile = <Of extends v.Shape>(name: string, shape: Of) =>
  readPastCaches(`${globalStore.getState().app.settings?.i18n}/${name}`, shape);

/** @public Reads a file of the locale service; the FAQ itself comes with the language's texts. */
export const requestLocaleFileFAQ = <Of extends v.Shape>(
  name: string,
  shape: Of,
  folder?: string,
) =>
  readPastCaches(
    [globalStore.getState().app.settings?.locale, folder, name].filter(Boolean).join('/'),
    shape,
  );

const copyVersion = async (locale: string): Promise<number> => {
  try {
    return integer(JSON.parse(await files.read(copyOf(locale))).v);
  } catch {
    return NaN;
  }
};

/** Downloads one language and keeps its texts on the device. */
const fetchLang =
  (entry: LanguageEntry, version: number): Thunk =>
  async (dispatch) => {
    const locale = normalised(entry.locale);
    const { translation } = await requestLocaleFile(
      `${entry.locale}_i18n_${entry.v}.json`,
      languageFile,
    );
    if ((await copyVersion(locale)) !== version) {
      await files.write(copyOf(locale), JSON.stringify(translation));
    }
    dispatch(updateLangs(entry));
    await reloadLanguage(locale);
  };

const bringUpToDate =
  (entry: LanguageEntry, known: LanguageEntry[]): Thunk =>
  async (dispatch) => {
    const locale = normalised(entry.locale);
    const version = integer(entry.v);
    const stored = known.find((lang) => lang.locale === locale);
    const isCurrent = stored && integer(stored.v) === version;
    if (isCurrent && (await copyVersion(locale)) === version) await reloadLanguage(locale);
    else await dispatch(fetchLang(entry, version));
  };

/** Brings every language of the list up to date; whatever fails stays as it was. */
const getLocales = (): Thunk => async (dispatch, getState) => {
  const { langs = [] } = getState().locale;
  const list = await requestLocaleFile('master_languages.json', languageList).catch(() => ({}));
  const entries = Object.values<LanguageEntry>(list);
  await Promise.allSettled(entries.map((entry) => dispatch(bringUpToDate(entry, langs))));
};

/** Sets up texts and dates for the stored language; the downloads go on by themselves. */
export const initLocale = (): Thunk => async (dispatch, getState) => {
  const { lng = SWEDISH, langs = [] } = getState().locale;
  setDateLocale(langs.find(({ locale }) => locale === lng)?.short);
  try {
    await setUpTranslations(lng);
    void startWait(SETTLE).then(() => dispatch(setLangInitDone(true)));
  } catch {
    dispatch(setLangInitDone(-1));
  }
  void dispatch(getLocales());
};

/** Shows every text in another language, now and after the next start. */
export const selectedLng =
  (locale: string): Thunk =>
  async (dispatch) => {
    await changeLanguage(locale);
    dispatch(setLang(locale));
  };
