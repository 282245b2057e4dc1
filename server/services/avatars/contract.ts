/*
 * Describes the calls for listing, reading and saving avatars, with one set of headers for
 * `/palvo` and another for `/account`.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';
import { PALVO_HEADERS } from '../palvo/contract';

/**
 * The keys are categories, as in `hat: { item: 501, variant: 'Blue' }`.
 */
const CHOICES = '* { item, variant }';

export const calls = {
  ...withHeaders(PALVO_HEADERS, {
    'GET /palvo/avatar/list': {
      answer: `
        categories {
          id, name, z-index, size?,
          items { id, assets { asset, z-index? }, variants, unlockable }
        }`,
    },
    'GET /palvo/users/me/avatar': { answer: CHOICES },
    'POST /palvo/users/me/avatar': { body: `choices { ${CHOICES} }`, answer: 'url' },
  }),
  ...withHeaders(AS_VIEWER, { 'GET /account/rank/avatar': {} }),
};
