import { action, type Dispatch } from './actions';
import { reducerOf } from './reducerOf';

const add = action('add', (one: number, other: number) => ({ sum: one + other }));
const set = action<number>('set');
const clear = action('clear');

const counter = reducerOf({ count: 0 })
  .on(add, ({ count }, { sum }) => ({ count: count + sum }))
  .on(set, (_state, count) => ({ count }));

test('a reducer hears the creators that it names, and leaves its state to all others', () => {
  expect(add(1, 2)).toEqual({ type: 'add', data: { sum: 3 } });
  // `undefined` starts at count 0, `set(4)` makes it 4, and adding the sum 3 gives 7.
  const state = counter(counter(undefined, set(4)), add(1, 2));
  expect(state).toEqual({ count: 7 });
  expect(counter(state, clear())).toBe(state);
  // Every plain object inherits a `constructor`, so a lookup in one, instead of the `Map`, would
  // find a function here.
  expect(counter(state, { type: 'constructor' })).toBe(state);
});

test('two creators of one type can’t share a reducer', () => {
  expect(() => counter.on(action('set'), (state) => state)).toThrow('"set" twice');
});

test('the compiler refuses data that isn’t there, and an action without a creator', () => {
  // @ts-expect-error -- the member is called `sum`
  reducerOf(0).on(add, (_state, { total }) => total);
  // @ts-expect-error -- the data is a number
  reducerOf('').on(set, (_state, text: string) => text);
  const dispatch: Dispatch = jest.fn();
  // @ts-expect-error -- an action must come from its creator
  dispatch({ type: 'set', data: 1 });
});
