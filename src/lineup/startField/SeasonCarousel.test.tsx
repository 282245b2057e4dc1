import { render, screen } from '@testing-library/react-native';
import { getAnimatedStyle } from 'react-native-reanimated';

import { startFakeServices } from '@/app/testing/fakeServices';
import { StoreProvider } from '@/core/store/StoreProvider';
import { SeasonCarousel } from './SeasonCarousel';

/** How large the cover of a season is drawn. */
function sizeOf(season: string) {
  let view = screen.getByLabelText(season);
  while (!view.props.jestAnimatedStyle) view = view.parent!;
  return getAnimatedStyle(view).transform;
}

// An iPhone sends no scroll event for the first position, and neither does this test.
test('the season in the middle looks chosen before anybody scrolls', () => {
  startFakeServices(() => ({}));
  render(
    <StoreProvider>
      <SeasonCarousel
        seasons={[3, 4, 5]}
        infoOf={(season) => ({ name: `Säsong ${season}` })}
        selected={4}
        onSelect={() => {}}
      />
    </StoreProvider>,
  );
  expect([3, 4, 5].map((season) => sizeOf(`Säsong ${season}`))).toEqual(
    [0.92, 1, 0.92].map((scale) => [{ scale }]),
  );
});
