import type { ComponentType } from 'react';

import { ArtistPost, ChatPostItem, NewsPost, ProfilePost } from './globalPosts';
import type { PostProps } from './FeedCard';
import { ReactionItem } from './ReactionItem';
import { CheckinItem, TrophyItem, VoteItem } from './userPosts';

type Cards = Record<string, ComponentType<PostProps>>;

/** What people do. These cards name the viewer or the friend who did it. */
const userCards: Cards = { VOTE: VoteItem, TROPHY: TrophyItem, CHECKIN: CheckinItem };

const globalCards: Cards = {
  ...userCards,
  ARTIST: ArtistPost,
  PROFILE: ProfilePost,
  BRAKKO_NEWS: NewsPost,
  CHAT: ChatPostItem,
};

/** Draws a post. The selectors leave out posts that have no card. */
export function FeedItem({ post }: PostProps) {
  const cards = post.kind === 'global' ? globalCards : userCards;
  const Card = cards[post.type] ?? ReactionItem;
  return <Card post={post} />;
}
