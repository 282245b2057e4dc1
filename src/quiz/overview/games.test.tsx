import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

import { AppRouter } from '@/app/AppRouter';
import { startFakeServices } from '@/app/testing/fakeServices';
import { openEyes } from '@/app/walk/eyes';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { Pending } from './gameLists';
import { GameStats } from './GameStats';

const lo = { userId: 'lo', username: 'LoSandvik' };
const otto = { userId: 'otto', username: 'Ottofon' };
const game = { id: 'q1', p1: 'lo', p2: 'otto', opponent: otto, state: 1, round: 4 };
const tie = { ...game, finished: true, winner: 'lo', score: [7, 7] as [number, number] };

test('phones say with each game who plays, and who has won after a tie', async () => {
  const { look, faults } = await openEyes();
  startFakeServices(() => ({}));
  render(
    <StoreProvider store={globalStore}>
      <AppRouter>
        <View style={{ marginTop: 100 }}>
          <Pending games={[{ ...game, finished: false, score: [0, 0] }]} />
          <GameStats user={lo} games={[tie]} />
        </View>
      </AppRouter>
    </StoreProvider>,
  );
  look(screen.UNSAFE_root);
  expect(faults()).toEqual([]);
  expect(screen.getByLabelText('LoSandvik: Vinnare')).toBeTruthy();
});
