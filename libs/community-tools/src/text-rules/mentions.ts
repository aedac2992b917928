/** A match's first group is the name after the sign. */
export const MENTION_REGEX = /@(\w+)/g;

export const MentionType = { Instrument: 'instrumentMention', User: 'userMention' } as const;
export type MentionType = (typeof MentionType)[keyof typeof MentionType];

export interface Mention {
  /** As written after the @ sign. */
  label: string;
  id: string;
}

export interface TextNode {
  type: 'text';
  text?: string;
}
export interface MentionNode {
  type: MentionType;
  attrs: Mention;
}
export interface Paragraph {
  type: 'paragraph';
  content?: readonly (TextNode | MentionNode | null)[];
}

/** A rich text as plain text, with everything it mentions in the order of the text. */
export function jsonContentToData(paragraphs?: readonly Paragraph[] | null) {
  const mentioned: Record<MentionType, Mention[]> = { instrumentMention: [], userMention: [] };
  const lines = (paragraphs ?? []).map(({ content }) => {
    let line = '';
    for (const node of content ?? []) {
      if (node?.type === 'text') {
        const text = node.text ?? '';
        line += line && text && !text.startsWith(' ') ? ` ${text}` : text;
      } else if (node && Object.hasOwn(mentioned, node.type)) {
        const sign = node.type === MentionType.User ? '@' : '$';
        line += `${line && !line.endsWith(' ') ? ' ' : ''}${sign}${node.attrs.label}`;
        mentioned[node.type].push(node.attrs);
      }
    }
    return line;
  });
  return { text: lines.join('\n'), instruments: mentioned.instrumentMention, users: mentioned.userMention };
}
