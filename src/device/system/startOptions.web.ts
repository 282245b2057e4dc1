const address = new URLSearchParams(window.location.search);

/** `/?gallery` shows the pieces that screens are made of, `/?gallery=Button` one of them. */
const gallery = address.get('gallery');

export const startOptions = {
  gallery,
  /** `/?waits=0` skips the pauses of the start-up. */
  waits: address.get('waits') !== '0' && gallery === null,
};
