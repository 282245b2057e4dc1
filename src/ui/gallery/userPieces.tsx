/*
 * Gives samples of a user's background and frame. Each is drawn inside an `ExampleState`, whose
 * `change` sets up the state with or without themes.
 */
import { View } from 'react-native';

import { AvatarImage } from '../people/AvatarImage';
import { User } from '../user/User';
import { Case } from './Case';
import { viewerPicture, withoutThemes, withThemes } from './examples';
import { ExampleState, type Change } from './ExampleState';
import type { Piece } from './Piece';

const viewer = (jury = 4) => ({ userId: 'lo', jury });
const picture = { width: 150, height: 220 };

/**
 * Background and frame get the same user, style and state, so one case shows how they go together.
 */
const styled = (name: string, profileStyle?: number[] | string, change: Change = withThemes) => (
  <Case key={name} name={name} size={{ width: 180, height: 240 }}>
    <ExampleState change={change}>
      <User.BackgroundImage user={viewer()} profileStyle={profileStyle} />
      <View style={{ left: 30, top: 60, width: 120 }}>
        <User.Frame user={viewer()} profileStyle={profileStyle} defaultSize={120}>
          <AvatarImage jury={4} source={viewerPicture('lo')} style={{ width: 120, height: 120 }} />
        </User.Frame>
      </View>
    </ExampleState>
  </Case>
);

export const userPieces: Piece[] = [
  {
    name: 'User.BackgroundImage',
    inGroups: true,
    // Without a group there is no user at all. `viewer(undefined)` wouldn't do, because its
    // default would make it a user of group 4.
    draw: (jury) => (
      <View style={picture}>
        <ExampleState change={withoutThemes}>
          <User.BackgroundImage user={jury === undefined ? undefined : viewer(jury)} />
        </ExampleState>
      </View>
    ),
  },
  {
    name: 'User.Frame',
    // The first two cases pass the same style, once as an array and once as text. The last two
    // pass none and differ only in their themes.
    draw: () => (
      <>
        {styled('[2, 0, 1]', [2, 0, 1])}
        {styled('"[2,0,1]"', '[2,0,1]')}
        {styled('[0, 0, 3]', [0, 0, 3])}
        {styled('Utan stil')}
        {styled('Utan teman', undefined, withoutThemes)}
      </>
    ),
  },
];
