/*
 * Supplies made-up lineups, picture addresses and themes for the gallery. The addresses are built
 * from the settings in the global store at the time of the call, so the functions belong in a
 * `draw` or a state change, not at import, when the settings may be undefined.
 */
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import type { ProfileTheme } from '../user/profileTheme';

/**
 * Has pictures for artist 31 only. Any other id, such as 9999, has no entry.
 */
export const seasonLineup = {
  images: { 31: { square: '31_square-1', rect: '31_rect-1', card: '31_card-1' } },
};

const base = (service: 'images' | 'themes') => globalStore.getState().app.settings?.[service];

export const viewerPicture = (userId: string) => `${base('images')}/viewers/${userId}.jpg`;

/** A profile theme. `local` has its pictures' addresses at the service, not on the device. */
function theme(id: string, bg: string, fr?: string): ProfileTheme {
  const on = (path: string) => `${base('themes')}/${path}`;
  // Without a frame, `local` gets no `fr` key at all, while `assets` has one that is undefined.
  return { theme: id, assets: { bg, fr }, local: { bg: on(bg), ...(fr && { fr: on(fr) }) } };
}

const themes = () =>
  ['1', '2', '3'].map((id) => theme(id, `backgrounds/${id}.jpg`, `frames/${id}.png`));

/** The themes of the viewer groups, and three others. */
export const withThemes = ({ pulse }: RootState) => ({
  pulse: {
    ...pulse,
    juryThemes: ['1', '2', '3', '4', '5', '6', '7'].map((id) => ({
      ...theme('0', `backgrounds/0_${id}.jpg`),
      id,
    })),
    themes: { version: 1, themes: themes() },
  },
});

/**
 * Empties the group themes and leaves out the `themes` list, not just its content.
 */
export const withoutThemes = ({ pulse }: RootState) => ({
  pulse: { ...pulse, juryThemes: [], themes: { version: -1 } },
});
