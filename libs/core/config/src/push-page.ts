import { PATHS } from './paths';

const COMMUNITY_EVENTS = ['post.reacted', 'comment.reacted', 'comment.created', 'comment.replied'];

/** The page of a push message about the community; of any other message, nothing. */
export function communityPage({ eventName, postId, commentId }: Record<string, string | undefined>): string | undefined {
  if (!eventName || !COMMUNITY_EVENTS.includes(eventName)) return undefined;
  const ids = postId ? [postId, ...(commentId ? [commentId] : [])] : [];
  return ['', PATHS.communityPost, ...ids.map(encodeURIComponent)].join('/');
}
