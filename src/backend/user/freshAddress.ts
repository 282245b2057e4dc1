/** A fresh suffix makes every image cache fetch a changed picture again. */
export const freshAddress = (address: string): string =>
  `${address.split('?c=')[0]}?c=${Math.floor(Math.random() * 788)}`;
