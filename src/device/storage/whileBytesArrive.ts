const LONGEST_SILENCE = 30_000;

/**
 * Runs a download for as long as it reports progress. One that falls silent is aborted, and counts
 * as a dead network.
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
