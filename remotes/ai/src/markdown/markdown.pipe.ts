import { Pipe, type PipeTransform, inject } from '@angular/core';
import { Marked } from 'marked';

/** Markdown as markup, which has yet to go through the safe door. */
@Pipe({ name: 'markdown' })
export class MarkdownPipe implements PipeTransform {
  private readonly markdown = inject(Marked);

  transform(text: string): string {
    return this.markdown.parse(text, { async: false });
  }
}
