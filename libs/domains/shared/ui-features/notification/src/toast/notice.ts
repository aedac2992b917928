import { DEFAULT_COUNTDOWN, type ToastRequest, ToastTypes, timeToRead } from './toast-request';

/** What the client is told. */
export type Notice = ToastRequest & {
  id?: string;
  client: string | null;
  /** In ms: how long it has been on screen. */
  seen: number;
};

/** Until the client closes it. */
export const lasts = ({ options }: Notice): boolean => !!options?.persist;

/** Several of them fit on one toast. */
export const isPlain = ({ content, id }: Notice): boolean => typeof content === 'string' && !id;

/** In ms: how long it has to be on screen. */
export function timeFor(notice: Notice): number {
  if (lasts(notice)) return Infinity;
  const { content, options } = notice;
  return options?.countdown ?? (typeof content === 'string' ? timeToRead(content) : DEFAULT_COUNTDOWN);
}

/** Good news beside bad must not look like a failure. */
function kindOf(notices: readonly Notice[]): ToastRequest['type'] {
  const kinds = new Set(notices.map(({ type }) => type));
  if (kinds.has(ToastTypes.Success) && kinds.size > 1) return ToastTypes.Warning;
  return kinds.has(ToastTypes.Error) ? ToastTypes.Error : notices[0].type;
}

/** As one toast. */
export function together(notices: readonly Notice[]): ToastRequest {
  const texts = [...new Map(notices.map((notice) => [notice.content, notice])).values()];
  const [latest] = texts.slice(-1);
  const countdown = texts.reduce((sum, notice) => sum + timeFor(notice), 0);
  return {
    ...latest,
    content: texts.length === 1 ? latest.content : texts.map(({ content }) => `<p>${content}</p>`).join(''),
    type: kindOf(texts),
    options: { ...latest.options, countdown, persist: countdown === Infinity },
  };
}
