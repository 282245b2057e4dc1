/** A triangle's way: at each progress in `inputRange` it has the svg points in `outputRange`. */
export interface MorphRow {
  inputRange: number[];
  outputRange: string[];
}

/** Gives the points of a row at any progress. Runs on the UI thread too. */
export function morph({ inputRange, outputRange }: MorphRow): (progress: number) => string {
  const stops = outputRange.map((points) => points.split(/[ ,]/).map(Number));
  return (progress) => {
    'worklet';
    let to = 1;
    while (to < inputRange.length - 1 && progress > inputRange[to]) to += 1;
    const from = to - 1;
    const share = (progress - inputRange[from]) / (inputRange[to] - inputRange[from]);
    let points = '';
    for (let at = 0; at < stops[from].length; at += 1) {
      const number = stops[from][at] + (stops[to][at] - stops[from][at]) * share;
      points += (at === 0 ? '' : at % 2 ? ',' : ' ') + Math.round(number * 100) / 100;
    }
    return points;
  };
}
