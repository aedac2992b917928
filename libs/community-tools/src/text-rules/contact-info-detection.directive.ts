import { Directive, input, output } from '@angular/core';
import { isContactInfoDetected } from './contact-details';
import type { Paragraph } from './mentions';

/** A button that publishes something: it answers each press with whether the texts are free of contact details. */
@Directive({ selector: '[appContactInfoDetection]', host: { '(click)': 'check($event)' } })
export class ContactInfoDetectionDirective {
  /** A text, several, or the paragraphs of a rich one. */
  readonly contentText = input.required<string | readonly string[] | readonly Paragraph[]>();
  readonly postAllowed = output<boolean>();

  protected check(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    const content = this.contentText();
    const texts = isListOfTexts(content) ? content : [content];
    this.postAllowed.emit(!texts.some(isContactInfoDetected));
  }
}

const isListOfTexts = (content: string | readonly string[] | readonly Paragraph[]): content is readonly string[] =>
  typeof content !== 'string' && typeof content[0] === 'string';
