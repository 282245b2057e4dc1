/*
 * Asks with the browser's `fetch`, and rejects if the text breaks off.
 */
import type { Ask } from './ask.types';

export const ask: Ask = async (address, options) => {
  const response = await fetch(address, options);
  return { ok: response.ok, status: response.status, text: await response.text() };
};
