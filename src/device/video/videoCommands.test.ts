/*
 * Runs `commandFilm` against a fake player that logs only `play` and `seek`, so the log shows what
 * reaches the player and in which order.
 */
import { unchecked } from '@/core/values/unchecked';
import { commandFilm } from './videoCommands';

test('a film that has ended is rewound before it plays again, a paused one is not', async () => {
  const done: string[] = [];
  const nothing = () => {};
  const { commands, heard } = commandFilm(
    {
      load: nothing,
      unload: nothing,
      pause: nothing,
      mute: nothing,
      play: () => done.push('play'),
      seek: (seconds) => done.push(`seek ${seconds}`),
    },
    { findStream: async () => 'film', events: unchecked(new Proxy({}, { get: () => nothing })) },
  );
  // A start of '0' causes no seek on loading; `autoPlay` alone gives the first 'play'.
  commands.playVideo(...unchecked<Parameters<typeof commands.playVideo>>(['1', true, false, '0']));
  heard.loaded();
  commands.pause();
  commands.play();
  heard.ended();
  commands.play();
  expect(done).toEqual(['play', 'play', 'seek 0', 'play']);
});
