import { canScroll, click, drawOnPhone, isThere, tap, touch } from '@/app/testing/phoneTouches';

import { useState, type ComponentType } from 'react';
import { ScrollView, View } from 'react-native';

import { arrives } from '@/device/touch/arrivals';
import { Text } from '../text/Text';
import { Pressable } from './Pressable';
import { StillTouchable } from './StillTouchable';
import { touchWatcher } from './touches';
import { Touchable } from './Touchable';

const Link = ({ onPress }: { onPress: () => void }) => (
  <Text testID="row" onPress={onPress}>
    Regler
  </Text>
);
const Button = ({ onPress }: { onPress: () => void }) => (
  <Touchable role="button" testID="row" onPress={onPress} />
);
const Card = ({ onPress }: { onPress: () => void }) => (
  <StillTouchable onPress={onPress}>
    <View testID="row" />
  </StillTouchable>
);
const Row = ({ onPress }: { onPress: () => void }) => <Pressable testID="row" onPress={onPress} />;

const HEIGHT = 60;

/** A press on a person's row takes it away, and the next one moves up. */
function Requests({ from }: { from: string[] }) {
  const [people, setPeople] = useState(from);
  return people.map((name, index) => (
    <Pressable
      key={name}
      testID={name}
      onPress={() => setPeople((all) => all.filter((one) => one !== name))}
      style={{ top: index * HEIGHT, width: 400, height: HEIGHT }}
    />
  ));
}

beforeAll(() => jest.useFakeTimers());
afterAll(() => jest.useRealTimers());

test.each<[string, ComponentType<{ onPress: () => void }>]>([
  ['row', Row],
  ['button', Button],
  ['card', Card],
  ['link', Link],
])('a new list follows the finger at once, but its %s takes no press yet', async (_what, What) => {
  const press = jest.fn();
  await drawOnPhone(
    <View key={_what} {...touchWatcher}>
      <ScrollView ref={arrives} testID="list">
        <What onPress={() => press()} />
      </ScrollView>
    </View>,
  );
  const finger = await touch('row');
  expect(canScroll('list')).toBe(true);
  await finger.lift();
  expect(press).not.toHaveBeenCalled();
  await click('row');
  expect(press).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(500);
  for (const times of [2, 3, 4]) {
    await tap('row');
    expect(press).toHaveBeenCalledTimes(times);
  }
});

test('the second of two quick taps spares who has moved under the finger, unless one has swiped', async () => {
  await drawOnPhone(
    <View key="requests" {...touchWatcher}>
      <Requests from={['Vera', 'Otto', 'Ines', 'Tuva']} />
    </View>,
  );
  jest.advanceTimersByTime(1000);
  await tap('Vera');
  expect(isThere('Vera')).toBe(false);
  jest.advanceTimersByTime(150);
  await tap('Otto');
  expect(isThere('Otto')).toBe(true);
  jest.advanceTimersByTime(500);
  await tap('Otto');
  expect(isThere('Otto')).toBe(false);
  const finger = await touch('Tuva');
  await finger.swipes();
  await tap('Ines');
  expect(isThere('Ines')).toBe(false);
});
