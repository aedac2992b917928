import { Pipe, PipeTransform } from '@angular/core';

const OPENING = '<span class="highlight">';
const CLOSING = '</span>';
const ENTITIES = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => ENTITIES[sign as keyof typeof ENTITIES]);
const unescape = (text: string) =>
  Object.entries(ENTITIES).reduceRight((result, [sign, entity]) => result.replaceAll(entity, sign), text);

interface Piece {
  text: string;
  isMarked: boolean;
}

/** Marks search terms in a text. The result is markup in which everything but the marks is escaped: bind it to `innerHTML`. */
@Pipe({ name: 'highlight' })
export class HighlightPipe implements PipeTransform {
  transform(text: string | null | undefined, terms: string | readonly string[] | null | undefined): string {
    if (!text) return '';
    const wanted = [terms ?? []].flat().filter(Boolean);
    return wanted
      .reduce(mark, readPieces(text))
      .map((piece) => (piece.isMarked ? `${OPENING}${escape(piece.text)}${CLOSING}` : escape(piece.text)))
      .join('');
  }
}

/** Marks of an earlier pass stay; such a text has been escaped before. */
function readPieces(text: string): Piece[] {
  const parts = text.split(/<span class="highlight">(.*?)<\/span>/);
  if (parts.length === 1) return [{ text, isMarked: false }];
  return parts.map((part, index) => ({ text: unescape(part), isMarked: index % 2 === 1 }));
}

function mark(pieces: Piece[], term: string): Piece[] {
  const pattern = new RegExp(`(${term.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')})`, 'gi');
  return pieces.flatMap((piece) =>
    piece.isMarked ? piece : piece.text.split(pattern).map((text, index) => ({ text, isMarked: index % 2 === 1 })),
  );
}
