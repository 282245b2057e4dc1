/** The pictures with which viewers react to posts and chat messages, by number. */
export const reactionImages: Record<number, number> = {
  1: require('@/assets/img/reactions/reaction_1.png'),
  2: require('@/assets/img/reactions/reaction_2.png'),
  3: require('@/assets/img/reactions/reaction_3.png'),
  4: require('@/assets/img/reactions/reaction_4.png'),
  5: require('@/assets/img/reactions/reaction_5.png'),
  6: require('@/assets/img/reactions/reaction_6.png'),
  7: require('@/assets/img/reactions/reaction_7.png'),
  8: require('@/assets/img/reactions/reaction_8.png'),
};
