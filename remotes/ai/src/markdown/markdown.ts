import { Component, ViewEncapsulation, input } from '@angular/core';
import { InterceptAnchorDirective, SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { MarkdownPipe } from './markdown.pipe';

/** A text of the assistant. Its links open beside the application. */
@Component({
  selector: 'ai-markdown',
  imports: [InterceptAnchorDirective, MarkdownPipe, SafeSanitisedHtmlPipe],
  template: `<div dir="auto" [innerHTML]="text() | markdown | safeSanitisedHtml" (wvInterceptAnchor)="open($event)"></div>`,
  styleUrl: './markdown.css',
  encapsulation: ViewEncapsulation.None, // the markup has no component's mark
})
export class MarkdownComponent {
  readonly text = input.required<string>();

  protected open(address: string | undefined): void {
    if (address) window.open(address, '_blank', 'noopener');
  }
}
