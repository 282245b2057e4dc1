import { versioned } from '../../contest/publishedFiles';
import { countryNames } from '../../texts/countryNames';
import { english } from '../../texts/english';
import { swedish } from '../../texts/swedish';
import { merge } from '../../wire/json';

export const languages = [
  { locale: 'se-SV', name: 'Svenska', short: 'sv', icon: 'Svenska' },
  { locale: 'en-GB', name: 'English', short: 'en', icon: 'English' },
];

/**
 * The text that invites viewers to choose this year's favourite song. In the app's code it names an
 * old year, so publish it with this year.
 */
const favouriteOf = (now: number, words: string) => ({
  profile: { statistics: { favorite_song: `${words} ${new Date(now).getFullYear()}` } },
});

export const languageFiles = (now: number) => ({
  // The app has all other Swedish texts built in.
  'i18n/se-SV': {
    translation: versioned({
      messages: {},
      ...merge(swedish, favouriteOf(now, 'FAVORITLÅT')),
      countries: { names: countryNames('sv') },
      season_specific: { default: { entries_result_1: 'Final', entries_result_2: 'Kval' } },
    }),
  },
  'i18n/en-GB': {
    translation: versioned(merge(english, favouriteOf(now, 'FAVOURITE SONG'))),
  },
});
