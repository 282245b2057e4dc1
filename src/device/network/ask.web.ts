import type { Ask } from './ask.types';

const from =
  <Body>(read: (response: Response) => Promise<Body>) =>
  async (address: string, options: RequestInit) => {
    const response = await fetch(address, options);
    return { ok: response.ok, status: response.status, body: await read(response) };
  };

export const ask: Ask = {
  text: from((response) => response.text()),
  bytes: from(async (response) => new Uint8Array(await response.arrayBuffer())),
};
