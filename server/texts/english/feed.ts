/**
 * Holds the English label for playing a video in the feed.
 */
export const feed = {
  video: { play: 'Play video' },
};
