/**
 * Makes chance the same in every run of a test file, also the app's `Math.random`, and gives each
 * test fake timers. Returns a function that draws a whole number below `most`.
 */
export function playChance(): (most: number) => number {
  let drawn = 1;
  const draw = () => (drawn = (drawn * 48271) % 2147483647) / 2147483647;
  beforeEach(() => {
    jest.useFakeTimers();
    jest.spyOn(Math, 'random').mockImplementation(draw);
  });
  afterEach(() => {
    jest.useRealTimers();
    jest.restoreAllMocks();
  });
  return (most) => Math.floor(draw() * most);
}
