const LONGEST_SILENCE = 30_000;

/**
 * Runs a download. If no more bytes arrive for a while, it is aborted, and counts as a network
 * failure.
 */
export function whileBytesArrive<Result>(
  download: (signal: AbortSignal, onProgress: () => void) => Promise<Result>,
): Promise<Result> {
  const abort = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  return new Promise<Result>((resolve, reject) => {
    function expectBytes() {
      clearTimeout(timer);
      timer = setTimeout(() => {
        reject(new TypeError('Network request failed'));
        abort.abort();
      }, LONGEST_SILENCE);
    }
    expectBytes();
    download(abort.signal, expectBytes).then(resolve, reject);
  }).finally(() => clearTimeout(timer));
}
