/** In session storage: the competitions of whose end the client has been told in this tab, and hasn't read yet. */
const UNREAD = 'unread-competitions';

export const unreadNews = (): readonly string[] => sessionStorage.getItem(UNREAD)?.split(' ') ?? [];

export const forgetNews = (): void => sessionStorage.removeItem(UNREAD);

export function noteNews(id: string, isUnread: boolean): void {
  const others = unreadNews().filter((each) => each !== id);
  const unread = isUnread ? [...others, id] : others;
  if (unread.length) sessionStorage.setItem(UNREAD, unread.join(' '));
  else forgetNews();
}
