import type { ComponentType } from 'react';

import { ArtistPost, ChatPostItem, NewsPost, ProfilePost } from './globalPosts';
import type { PostProps } from './FeedCard';
import { ReactionItem } from './ReactionItem';
import { CheckinItem, TrophyItem, VoteItem } from './userPosts';

const cards: Record<string, ComponentType<PostProps>> = {
  ARTIST: ArtistPost,
  PROFILE: ProfilePost,
  BRAKKO_NEWS: NewsPost,
  CHAT: ChatPostItem,
  VOTE: VoteItem,
  TROPHY: TrophyItem,
  CHECKIN: CheckinItem,
};

/** Draws a post. The selectors leave out posts that have no card. */
export function FeedItem({ post }: PostProps) {
  const Card = cards[post.type] ?? ReactionItem;
  return <Card post={post} />;
}
