import { seasons, secondsOnStage } from '../seed';
import { Show } from './show';

/** The songs of the competition on air take the stage in turn, with voting open all the while. */
export function seededShow(): Show {
  const season = seasons[0]!;
  const competition = season.onAir ?? 1;
  const songs = season.competitions[competition - 1]!.songs.trim().split('\n');
  const basis = {
    l: 1,
    v: 1,
    s: season.id,
    c: competition,
    r: '1:',
    o: 0,
    ots: 0,
    p: [competition],
    pr: 0,
    vc: '[]',
  };
  return new Show(
    basis,
    songs.map((_, index) => ({
      seconds: secondsOnStage,
      state: { o: 100 * competition + index + 1 },
    })),
  );
}
