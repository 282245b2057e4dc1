/*
 * Describes what the calls under `/static` answer, as lists of field names that `withHeaders`
 * turns into the `calls` of the static service. Lists that more than one call needs are constants,
 * so a lineup has the same fields whether it is fetched alone, combined with the results or for
 * the off-season.
 */
import { withHeaders } from '../../wire/contract';

/**
 * Shared by `c` and `n` in the state answer, where `n` has `ts` in addition.
 */
const STATE = 'l, p~, v, o~, ots~, s#, vc~, c#, pr#~, r';

/**
 * Other answers put this list between braces of their own, so it must stay a bare list without
 * outer braces.
 */
const LINEUP = `
  seasonId, version, year,
  season {
    seasonId, programId, short, name, cover, logo, settings~ { startOrder, includeCountry~ }
  },
  competitions {
    id, na, ve, ci, st,
    fo { ro#, av#, pv, pr#~, pa#, po },
    se { p1, p2, r1d, r2d, dt }
  },
  contestants {
    id, so, ar, co?, ly~, in~, vi~, ve~, is#, ir#, il#, ic#, extra { country }
  },
  entries { id, coid, cid, sn, se { pr1~, pr2~ } },
  profiles { id, n, t?, i~, vl~, vi~, ve~, is#, ir# }`;

const RESULTS = 'seasonId, version, results~ { eid, cid, dn?, fp, nr }, teasers~ { t, l, txt }';

/**
 * The off-season answer has a `*` where the others have names, because its keys are the season ids
 * from the path.
 */
export const calls = withHeaders('', {
  'GET /static/settings': {
    answer: `
      settings {
        version, year#, lockdown~, static, login, vote, prediction, friends, account, groups,
        rezeduzi, rezeduziFiles, tavo, palvo, avatarList, images, i18n, locale, survey, themes,
        metadata, quiz, chat?, cascade?, terms?, tavoPushDevices?, tavoPush?
      }`,
  },
  'GET /static/state': {
    answer: `c { ${STATE} }, n~ { ${STATE}, ts }, sv, lv, rv, fv, pv, tv, ld~`,
  },
  'GET /static/features': {
    answer: `
      version#, daveviru#, startorder#, predictions#, seasons, loginnotice?, activeSurvey~,
      programs { name, short, newsPush, postsPush }`,
  },
  'GET /static/terms': { answer: 'kvinto { version, elements }' },
  'GET /static/:season/lineup': { answer: LINEUP },
  'GET /static/:season/results': { answer: RESULTS },
  'GET /static/:season/combined': { answer: `lineup { ${LINEUP} }, current { ${RESULTS} }` },
  'GET /static/offseason/:seasons': { answer: `* { ${LINEUP} }` },
});
