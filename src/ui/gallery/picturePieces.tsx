/*
 * Shows artist pictures, avatars and the loader, with example data in place of a real lineup and
 * real viewers. The loader takes its look from the app's state, so its samples are wrapped in
 * `ExampleState`, which changes what they read and leaves the global store as it is.
 */
import { View } from 'react-native';

import { AvatarImage } from '../people/AvatarImage';
import { ProfileAvatarImage } from '../people/ProfileAvatarImage';
import { ArtistImage } from '../pictures/ArtistImage';
import { Loader } from '../status/Loader';
import { Case } from './Case';
import { ExampleState } from './ExampleState';
import { seasonLineup, viewerPicture } from './examples';
import type { Piece } from './Piece';

/**
 * Also the list of kinds to draw: `Kind` and the first row of artists come from its keys, so a new
 * entry adds a sample.
 */
const sizes = {
  square: { width: 120, height: 120 },
  circle: { width: 120, height: 120 },
  rounded: { width: 120, height: 120 },
  rect: { width: 180, height: 120 },
  live: { width: 180, height: 120 },
  card: { width: 120, height: 168 },
};
type Kind = keyof typeof sizes;

/**
 * The name is the key as well, so it must differ between siblings. The default does that through
 * kind and id, as in "rect 31".
 */
const artist = (id: number, type: Kind, name = `${type} ${id}`, addBlur?: number) => (
  <Case key={name} name={name}>
    <ArtistImage {...{ id, type, addBlur, seasonLineup }} style={sizes[type]} />
  </Case>
);

export const picturePieces: Piece[] = [
  {
    name: 'ArtistImage',
    // Artist 31 has addresses in `seasonLineup` for square, rect and card, but none for circle,
    // rounded or live. Artist 9999 has none at all, so its samples show what is drawn for an
    // artist outside the lineup.
    draw: () => (
      <>
        {Object.keys(sizes).map((type) => artist(31, type as Kind))}
        {artist(31, 'rect', 'Suddig', 12)}
        {(['square', 'rect', 'card'] as const).map((type) => artist(9999, type))}
      </>
    ),
  },
  {
    name: 'AvatarImage',
    inGroups: true,
    // The address is built inside `draw`, so it uses the settings as they are at that render.
    draw: (jury) => <AvatarImage jury={jury} source={viewerPicture('lo')} />,
  },
  {
    name: 'AvatarImage.hideBorder',
    inGroups: true,
    draw: (jury) => <AvatarImage jury={jury} hideBorder />,
  },
  {
    name: 'AvatarImage.me',
    draw: () => (
      <>
        <Case name="me">
          <AvatarImage me />
        </Case>
        <Case name="hideColor">
          <AvatarImage jury={3} hideColor source={viewerPicture('vera')} />
        </Case>
        <Case name="shareProfile">
          <View style={{ paddingBottom: 15 }}>
            <AvatarImage jury={3} shareProfile source={viewerPicture('vera')} />
          </View>
        </Case>
      </>
    ),
  },
  {
    name: 'ProfileAvatarImage',
    inGroups: true,
    // The user's own group stays 0 while `jury` varies, so the samples show the effect of the
    // property.
    draw: (jury) => (
      <ProfileAvatarImage
        jury={jury}
        user={{ userId: 'lo', jury: 0, profile: { imageUrl: viewerPicture('lo') } }}
      />
    ),
  },
  {
    name: 'Loader',
    // Both changes copy `life` first, because the returned part replaces the whole of it.
    // `appReady` separates the two: false with a progress step while starting, true with `loader`
    // set while waiting.
    draw: () => (
      <>
        <Case name="Startar" size={{ width: '100%', height: 640 }}>
          <ExampleState
            change={({ life }) => ({ life: { ...life, appReady: false, progress_step: 3 } })}
          >
            <Loader />
          </ExampleState>
        </Case>
        <Case name="Väntar" size={{ width: 240, height: 240 }}>
          <ExampleState
            change={({ life }) => ({ life: { ...life, appReady: true, loader: true } })}
          >
            <Loader />
          </ExampleState>
        </Case>
      </>
    ),
  },
];
