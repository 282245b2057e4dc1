import type { ComponentType } from 'react';

import { ArtistPost, ChatPostItem, NewsPost, ProfilePost } from './globalPosts';
import type { PostProps } from './FeedCard';
import { ReactionItem } from './ReactionItem';
import { CheckinItem, TrophyItem, VoteItem } from './userPosts';

type Cards = Record<string, ComponentType<PostProps>>;

/**
 * The views for posts about something that the viewer or a friend has done. They name that person.
 */
const userCards: Cards = { VOTE: VoteItem, TROPHY: TrophyItem, CHECKIN: CheckinItem };

const globalCards: Cards = {
  ...userCards,
  ARTIST: ArtistPost,
  PROFILE: ProfilePost,
  BRAKKO_NEWS: NewsPost,
  CHAT: ChatPostItem,
};

/**
 * Draws a post. A type without a view above is a reaction: the selectors leave out unknown types.
 */
export function FeedItem({ post }: PostProps) {
  const cards = post.kind === 'global' ? globalCards : userCards;
  const Card = cards[post.type] ?? ReactionItem;
  return <Card post={post} />;
}
