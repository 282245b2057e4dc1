/*
 * Names the calls for the themes; the two that fetch files declare no answer fields.
 */
import { withHeaders } from '../../wire/contract';

export const calls = withHeaders('', {
  'GET /static/themes': {
    answer:
      'version, bundle { zip }, themes { theme, title, unlocksAt, assets { th, fr, bg, bgt, col } }',
  },
  'GET /themes/:bundle': {},
  'GET /themes/:folder/:name': {},
});
