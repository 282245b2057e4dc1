const address = new URLSearchParams(window.location.search);

/** `/?gallery` shows the pieces that screens are made of, `/?gallery=Button` one of them. */
const gallery = address.get('gallery');

export const startOptions = {
  gallery,
  /** false for `/?waits=0` and in the gallery: the start-up then skips its pauses. */
  waits: address.get('waits') !== '0' && gallery === null,
};
