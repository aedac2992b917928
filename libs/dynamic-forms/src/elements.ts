import type { ElementRef } from '@angular/core';
import { Observable } from 'rxjs';

/** Whether a field of a form carries an answer. */
export const isNamedField = <Field extends object>(field: Field): field is Field & { name: string } => 'name' in field;

/** The first element that matches, as soon as there is one. */
export const getHtmlElementAsync = <Found extends Element = HTMLElement>(
  root: ElementRef<ParentNode & Node> | (ParentNode & Node),
  selector: string,
): Observable<Found> =>
  new Observable((subscriber) => {
    const parent = 'nativeElement' in root ? root.nativeElement : root;
    const look = () => {
      const found = parent.querySelector<Found>(selector);
      if (!found) return;
      subscriber.next(found);
      subscriber.complete();
    };
    look();
    if (subscriber.closed) return;
    const observer = new MutationObserver(look);
    observer.observe(parent, { childList: true, subtree: true });
    return () => observer.disconnect();
  });
