/*
 * Serves the list of languages and one file of texts for each. The list tells the current version
 * of each file, and a file is given out only under a name with that version, so a client has to
 * read the list first.
 */
import { Router } from 'express';
import type { Service } from '../../service';
import { openCall } from '../../wire/calls';
import { notFound } from '../../wire/refusal';
import type { World } from '../../world';
import { languageFiles, languages } from './seed';
import { withHeaders } from '../../wire/contract';

/** The languages and their texts. A file's name holds its version. */
export const i18n: Service = {
  calls: withHeaders('', {
    'GET /i18n/master_languages.json': {
      query: 'nr',
      answer: '* { locale, v#, name, iconUrl, short? }',
    },
    'GET /i18n/:file': { query: 'nr', answer: 'translation' },
  }),
  routes: { i18n: routes },
  files: languageFiles,
};

function routes(world: World): Router {
  // Looked up at each call, so a newly published file changes the list at once.
  const version = (locale: string) => world.files.version(`i18n/${locale}`);

  return Router()
    .get(
      '/master_languages.json',
      openCall(({ origin }) =>
        Object.fromEntries(
          languages.map(({ icon, ...language }) => [
            language.short,
            {
              ...language,
              v: version(language.locale),
              iconUrl: `${origin}/images/icons/${icon}.png`,
            },
          ]),
        ),
      ),
    )
    .get(
      '/:file',
      openCall(({ params }) => {
        // "se-SV_i18n_12.json" splits into "se-SV", "12" and an empty rest.
        const [locale = '', v] = String(params.file).split(/_i18n_|\.json$/);
        const file = world.files.read(`i18n/${locale}`);
        // Once version 13 is out, the name with 12 gets a 404, not newer texts under an old name.
        if (!file || String(version(locale)) !== v) throw notFound();
        return file;
      }),
    );
}
