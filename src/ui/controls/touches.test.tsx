/*
 * Plays touches on drawn controls to check when a press counts and when it is dropped. Each test
 * draws its controls inside a view with `touchWatcher`, so that touches are heard, and moves a
 * fake clock by hand, because the outcome depends on how much time has passed. The outermost views
 * have different keys, so React doesn't take one test's tree for an update of another's.
 */
import {
  canScroll,
  click,
  drawOnPhone,
  flip,
  isThere,
  tap,
  touch,
} from '@/app/testing/phoneTouches';

import { useState, type ComponentType } from 'react';
import { ScrollView, View } from 'react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { noteArrival } from '@/device/touch/arrivals';
import { fingers } from '@/device/touch/fingers';
import { Text } from '../text/Text';
import { ThemeSwitch } from '../theme/widgets/ThemeSwitch';
import { Pressable } from './Pressable';
import { StillTouchable } from './StillTouchable';
import { touchWatcher } from './touches';
import { Touchable } from './Touchable';

/**
 * This and the next three are different ways to make something pressable. They share a test ID, so
 * that one test can run with each.
 */
const Link = ({ onPress }: { onPress: () => void }) => (
  <Text testID="row" onPress={onPress}>
    Regler
  </Text>
);
const Button = ({ onPress }: { onPress: () => void }) => (
  <Touchable role="button" testID="row" onPress={onPress} />
);
/**
 * `StillTouchable` draws nothing of its own, so the ID sits on its child.
 */
const Card = ({ onPress }: { onPress: () => void }) => (
  <StillTouchable onPress={onPress}>
    <View testID="row" />
  </StillTouchable>
);
const Row = ({ onPress }: { onPress: () => void }) => <Pressable testID="row" onPress={onPress} />;

const HEIGHT = 60;

/** A list of people. A press on a row removes it, and the next row moves up under the finger. */
function Requests({ from }: { from: string[] }) {
  const [people, setPeople] = useState(from);
  // Keyed by name, a row keeps its view when it moves up. Once Vera is gone, Otto's `top` goes
  // from 60 to 0.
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
      <ScrollView ref={noteArrival} testID="list">
        <What onPress={() => press()} />
      </ScrollView>
    </View>,
  );
  const finger = await touch('row');
  expect(canScroll('list')).toBe(true);
  // The clock hasn't been moved since the list appeared, so this press is too soon.
  await finger.lift();
  expect(press).not.toHaveBeenCalled();
  // Still no time has been added, yet `click` gets through where the lifted finger did not.
  await click('row');
  expect(press).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(500);
  // The row has been there long enough and stays where it is, so repeated taps all count.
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
  // Lets the arrival of the list itself pass, so that the first tap counts.
  jest.advanceTimersByTime(1000);
  await tap('Vera');
  expect(isThere('Vera')).toBe(false);
  // Otto now lies where Vera was. After 150 ms a tap on him is dropped; after 500 ms more it
  // counts.
  jest.advanceTimersByTime(150);
  await tap('Otto');
  expect(isThere('Otto')).toBe(true);
  jest.advanceTimersByTime(500);
  await tap('Otto');
  expect(isThere('Otto')).toBe(false);
  // Ines has just moved up in Otto's place and no time is added, so it is the swipe on Tuva that
  // lets the next tap count.
  const finger = await touch('Tuva');
  await finger.swipes();
  await tap('Ines');
  expect(isThere('Ines')).toBe(false);
});

test('a finger counts as lifted also when what it held has left the screen', async () => {
  const screen = (name: string) => (
    <View key="stage" {...touchWatcher}>
      <Pressable key={name} testID={name} />
    </View>
  );
  await drawOnPhone(screen('heart'));
  const finger = await touch('heart');
  // A finger that holds still for long must still count as down.
  jest.advanceTimersByTime(5000);
  expect(fingers.areDown()).toBe(true);
  // The new key makes React remove the held view while the finger is down, so the lift comes after
  // its target has gone.
  await drawOnPhone(screen('closed'));
  await finger.lift();
  jest.advanceTimersByTime(1000);
  expect(fingers.areDown()).toBe(false);
});

test('a switch that has come under the finger isn’t moved by the second of two taps', async () => {
  startFakeServices(() => ({}));
  const move = jest.fn();
  const Page = () => {
    // The switch takes the place of the opener, so a second tap would meet a control that has only
    // just appeared.
    const [isOpen, open] = useState(false);
    return isOpen ? (
      <ThemeSwitch testID="switch" value={false} onValueChange={(isOn) => void move(isOn)} />
    ) : (
      <Pressable testID="opener" onPress={() => open(true)} />
    );
  };
  await drawOnPhone(
    <View key="settings" {...touchWatcher}>
      <StoreProvider store={globalStore}>
        <Page />
      </StoreProvider>
    </View>,
  );
  jest.advanceTimersByTime(1000);
  await tap('opener');
  // At 350 ms the flip is still dropped; 500 ms later it counts.
  jest.advanceTimersByTime(350);
  await flip('switch');
  expect(move).not.toHaveBeenCalled();
  jest.advanceTimersByTime(500);
  await flip('switch');
  expect(move.mock.calls).toEqual([[true]]);
  jest.advanceTimersByTime(500);
  // `value` stays false whatever `move` is told, so this flip reports true once more.
  await flip('switch', true);
  expect(move.mock.calls).toEqual([[true], [true]]);
});
