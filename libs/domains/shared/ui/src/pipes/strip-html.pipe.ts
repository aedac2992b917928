import { Pipe, type PipeTransform } from '@angular/core';

/** The words of some markup. Nothing in it runs or loads. */
export const textOf = (html: string): string => new DOMParser().parseFromString(html, 'text/html').body.textContent;

@Pipe({ name: 'stripHtml' })
export class StripHtmlPipe implements PipeTransform {
  transform(html: string | null | undefined): string {
    return html ? textOf(html) : '';
  }
}
