/** Every platform words a dead network differently; the whole app knows it by this one text. */
export const sameWords = <Result>(call: Promise<Result>): Promise<Result> =>
  call.catch((cause) => {
    throw new TypeError('Network request failed', { cause });
  });

/** Every request that leaves the app goes through here. */
export const send = (url: string, options?: RequestInit): Promise<Response> =>
  sameWords(fetch(url, options));

/** Asks past every cache: the file may have been corrected a minute ago. */
export const sendPastCaches = (address: string): Promise<Response> =>
  send(`${address}?nr=${Math.random()}`);

/** The body of an answer; the connection may still break while it arrives. */
export const textOf = (response: Response): Promise<string> => sameWords(response.text());
