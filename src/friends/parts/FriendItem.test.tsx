/*
 * Tests which buttons a person's row ends in, what a press on the row does, and how the row
 * remembers a press. The tests find buttons by their spoken labels and draw the row inside the
 * global store. Navigation goes to a mock that is set up anew before each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { startFakeServices } from '@/app/testing/fakeServices';
import { setHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { FriendItem, type RowPerson } from './FriendItem';

type Props = Partial<ComponentProps<typeof FriendItem<RowPerson>>>;

const vera = {
  userId: 'vera',
  username: 'Vera',
  firstName: 'V',
  lastName: 'Lindell',
  state: 'FRIENDS',
};
const navigate = jest.fn();

/**
 * `props` comes after `friend`, so a test can replace `vera`. There is no key, so a rerender keeps
 * the same row with its remembered press.
 */
const item = (props: Props) => (
  <StoreProvider store={globalStore}>
    <FriendItem friend={vera} {...props} />
  </StoreProvider>
);
const controls = () => screen.queryAllByLabelText(/./).map(({ props }) => props.accessibilityLabel);
/**
 * The asynchronous `act` also lets the promises that a press starts settle before the test goes
 * on.
 */
const press = (label: string) => act(async () => fireEvent.press(screen.getByLabelText(label)));

beforeEach(() => {
  startFakeServices(() => ({}));
  navigate.mockClear();
  setHistory(unchecked({ navigate }));
});

// `isFeed` and `isCardShare` decide before the state does: a received request in a feed has "Visa"
// and not the two answers. The first case has no state, and is drawn only because it is a search.
test.each<[string | undefined, Props, string[]]>([
  [undefined, { mode: 'search', addFriend: () => true }, ['Lägg till Vera']],
  ['REQUESTED', {}, []],
  ['REQUEST_RECEIVED', {}, ['Neka Vera', 'Godkänn Vera']],
  ['FRIENDS', { mode: 'search' }, ['Ta bort Vera']],
  ['REQUEST_RECEIVED', { isFeed: true }, ['Visa Vera']],
  ['FRIENDS', { isCardShare: true }, ['Välj Vera']],
  ['FRIENDS', { isCardShare: true, disabled: true }, []],
  ['FRIENDS', { newCard: true }, []],
])('in the state %s, with %j, a row ends in %j', (state, props, expected) => {
  render(item({ friend: { ...vera, state }, ...props }));
  expect(controls()).toEqual(expected);
});

// Where nothing should open, `navigate` has no calls, so the optional chain gives undefined.
test.each<[Props, string | undefined]>([
  [{}, '/friend/vera'],
  [{ currentUser: { userId: 'vera' } }, '/account'],
  [{ mode: 'search' }, undefined],
  [{ newCard: true }, undefined],
  [{ isCardShare: true }, undefined],
])('with %j a press on the row opens %s', (props, path) => {
  render(item(props));
  fireEvent.press(screen.getByText('Vera'));
  expect(navigate.mock.calls[0]?.[0]).toBe(path);
});

// `disabled` takes away the checkbox, but the press on the row itself still selects.
test('a row that selects does so also when disabled, and tells what is collected unless told not to', () => {
  const props = {
    friend: { ...vera, collecting: 'Guld' },
    isCardShare: true,
    setSelected: jest.fn(),
  };
  render(item(props));
  expect(screen.getByText('Guld')).toBeTruthy();
  screen.rerender(item({ ...props, noExtraInfo: true, disabled: true }));
  expect(screen.queryByText('Samlar på:')).toBeNull();
  fireEvent.press(screen.getByText('Vera'));
  expect(props.setSelected).toHaveBeenCalledWith(props.friend);
});

// Without a picture for the reaction, the row still has its button, only empty.
test.each([
  [8, 1],
  [9, 0],
])('the reaction %i has %i pictures', (reaction, count) => {
  render(item({ friend: { ...vera, reaction }, isFeed: true }));
  expect(screen.queryAllByTestId('reaction')).toHaveLength(count);
});

// With an `id`, the row passes on just the name, so "V Lindell" must not appear. A new search row
// in the state "FRIENDS" would offer "Ta bort Gammal"; the empty result shows that the press is
// still remembered after the record has changed.
test('an entry with an id goes by its name, and is a friend at once', async () => {
  const friend = { ...vera, id: 7, name: 'Gammal', state: undefined };
  const props = { mode: 'search', addFriend: () => true };
  render(item({ friend, ...props }));
  expect(screen.queryByText('V Lindell')).toBeNull();
  await press('Lägg till Gammal');
  screen.rerender(item({ friend: { ...friend, state: 'FRIENDS' }, ...props }));
  expect(controls()).toEqual([]);
});

// Denying sets the shown state to undefined, and outside a search a row without a state draws
// nothing. Otto then takes over the same row, and must get his own button.
test('what was pressed does not pass to the next person in the row', async () => {
  const asker = { ...vera, state: 'REQUEST_RECEIVED' };
  render(item({ friend: asker, deleteFriendRequest: () => true }));
  await press('Neka Vera');
  expect(screen.queryByText('Vera')).toBeNull();
  screen.rerender(
    item({ friend: { userId: 'otto', username: 'Otto' }, mode: 'search', addFriend: () => true }),
  );
  expect(controls()).toEqual(['Lägg till Otto']);
});
