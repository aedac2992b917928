import { Component, ViewEncapsulation, input } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { MarkdownPipe } from './markdown.pipe';

/** A text of the assistant. */
@Component({
  selector: 'ai-markdown',
  imports: [MarkdownPipe, SafeSanitisedHtmlPipe],
  template: `<div class="markup" dir="auto" [innerHTML]="text() | markdown | safeSanitisedHtml"></div>`,
  styleUrl: './markdown.css',
  encapsulation: ViewEncapsulation.None, // the markup has no component's mark
})
export class MarkdownComponent {
  readonly text = input.required<string>();
}
