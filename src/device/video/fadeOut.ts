const DURATION = 1000;
const STEP = 50;

/** Lowers a volume from 1 to 0. Returns a function that ends the fading early. */
export function fadeOut(setVolume: (volume: number) => void): () => void {
  const begun = Date.now();
  const timer = setInterval(() => {
    const volume = Math.max(0, 1 - (Date.now() - begun) / DURATION);
    setVolume(volume);
    if (volume === 0) clearInterval(timer);
  }, STEP);
  return () => clearInterval(timer);
}
