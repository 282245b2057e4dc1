/** Small hearts in the colours of the viewer groups, by group. */
export const smallHearts: Record<number, number> = {
  1: require('@/assets/img/allmini/yellowgreen-heart.png'),
  2: require('@/assets/img/allmini/turquoise-heart.png'),
  3: require('@/assets/img/allmini/blue-heart.png'),
  4: require('@/assets/img/allmini/purple-heart.png'),
  5: require('@/assets/img/allmini/pink-heart.png'),
  6: require('@/assets/img/allmini/red-heart.png'),
  7: require('@/assets/img/allmini/orange-heart.png'),
};
