import { type Mention, type MentionNode, MentionType, type Paragraph, type TextNode } from '../text-rules/mentions';

/** What the community's editor writes and reads. */
export interface RichText {
  type: 'doc';
  content: Paragraph[];
}

/** The way back: "@" and "$" make a mention only before a name that is listed. */
export function dataToJSONContent(text: string, users: readonly Mention[], instruments: readonly Mention[]): RichText {
  const toParagraph = (line: string): Paragraph => {
    const content: (TextNode | MentionNode)[] = [];
    let done = 0;
    const takeText = (end: number) => {
      if (end > done) content.push({ type: 'text', text: line.slice(done, end) });
    };
    for (const { 0: token, 1: sign, 2: name, index } of line.matchAll(/([@$])(\w+)/g)) {
      const [type, known] = sign === '@' ? [MentionType.User, users] : [MentionType.Instrument, instruments];
      const mention = known.find(({ label }) => label === name);
      if (!mention) continue;
      takeText(index);
      content.push({ type, attrs: { label: mention.label, id: mention.id } });
      done = index + token.length;
    }
    takeText(line.length);
    return { type: 'paragraph', content };
  };
  return { type: 'doc', content: text.split('\n').map(toParagraph) };
}
