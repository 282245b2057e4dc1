/*
 * Sets out sample cards for the gallery: each theme from both sides, the themes with foil, and
 * cards with numbers, piles or badges. The pieces build their cards through `sample`, which fills
 * in whatever fields a piece leaves out, and `large` adds a bigger size on top of that. Nothing is
 * built until a piece's `draw` is called.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { globalStore } from '@/core/store/globalStore';
import { Case } from '@/ui/gallery/Case';
import { ExampleState, type Change } from '@/ui/gallery/ExampleState';
import type { Piece } from '@/ui/gallery/Piece';
import { builtInThemes } from '../parts/cardThemes';
import { Layout, type FaceCard } from '../parts/Layout';

/**
 * Reads the store at each call rather than on import, so the address follows the settings of that
 * moment.
 */
const served = (name: string) => `${globalStore.getState().app.settings?.images}/cards/${name}`;

/**
 * Keeps the rest of the slice but replaces `themes` as a whole. The piece below draws this theme
 * as `C:17`.
 */
const withServersTheme: Change = ({ rezeduzi3 }) => {
  const frontImage = served('theme17_front-1.png');
  const backImage = served('theme17_back-1.png');
  const themes = { 17: { short: '_C:17', textColor: 'light', frontImage, backImage } };
  return { rezeduzi3: { ...rezeduzi3, themes } };
};

/**
 * Later spreads win: `fields` replace the default card fields, and `options` can replace the width
 * of 143. Only a sample with its own width gets the extra room around it.
 */
function sample(name: string, fields: FaceCard, options?: Partial<ComponentProps<typeof Layout>>) {
  const card = {
    cardNumber: 1,
    title: 'Gullan Gnistra',
    rarityName: 'Sällsynt',
    images: { big: { uri: served('701_big-1.jpg') } },
    infoValues: [
      { showLabel: true, labelText: 'Låt', infoValue: 'Twist på bryggan' },
      { infoValue: 'Värmer upp i hissen.' },
    ],
    ...fields,
  };
  return (
    <Case key={name} name={name}>
      <View style={options?.width ? styles.room : undefined}>
        <Layout card={card} width={143} {...options} />
      </View>
    </Case>
  );
}

/**
 * `fields` come after the theme, so a piece can still choose another one.
 */
const large = (name: string, fields: FaceCard, sn = 0) =>
  sample(name, { theme: '60', ...fields }, { width: 240, sn });

export const cardPieces: Piece[] = [
  {
    name: 'Layout.themes',
    draw: () => (
      <ExampleState change={withServersTheme}>
        {[...builtInThemes.keys(), 'C:17'].flatMap((theme) => [
          sample(`${theme} fram`, { theme }),
          sample(`${theme} bak`, { theme }, { side: 'back' }),
        ])}
      </ExampleState>
    ),
  },
  {
    name: 'Layout.foil',
    // Goes through the entries rather than the keys, because the filter needs each theme's `foil`.
    draw: () =>
      [...builtInThemes]
        .filter(([, { foil }]) => foil)
        .map(([theme]) => sample(`${theme} folie`, { theme, variant: 'foil' })),
  },
  {
    name: 'Layout.copies',
    draw: () => [
      large('Numrerat', {}, 12),
      large('Hög med 3', { unNumbered: 3 }),
      large('Hög med 100', { unNumbered: 100 }),
      large('Tre märken', { badges: ['spc', 'esc', 'hof'] }),
    ],
  },
];

// Leaves room for the frame and the number, which are partly outside the card.
const styles = StyleSheet.create({ room: { padding: 12 } });
