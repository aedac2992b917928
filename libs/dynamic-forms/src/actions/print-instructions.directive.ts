import { DOCUMENT, Directive, inject } from '@angular/core';
import type { Instruction } from '../description/form-description';
import type { ActionEventDetail } from './action-buttons-event.service';

/** Prints the instructions that a form shows, when its "Print" button is pressed, and nothing else of the page. */
@Directive({ selector: 'wv-dynamic-form[wvPrintInstructions]', host: { '(buttonsGroupAction)': 'print($event)' } })
export class PrintInstructionsDirective {
  private readonly page = inject(DOCUMENT);

  protected print(event: Event): void {
    const { code, data } = (event as CustomEvent<ActionEventDetail>).detail;
    if (code !== 'print') return;
    const frame = this.page.createElement('iframe');
    // Some browsers print nothing of a frame without a place on the page.
    Object.assign(frame.style, { position: 'fixed', inlineSize: '0', blockSize: '0', visibility: 'hidden' });
    frame.addEventListener('load', () => this.fill(frame, data as (Instruction | string)[]), { once: true });
    this.page.body.append(frame);
  }

  private fill(frame: HTMLIFrameElement, instructions: readonly (Instruction | string)[]): void {
    const [sheet, paper] = [frame.contentWindow, frame.contentDocument];
    if (!sheet || !paper) return;
    paper.documentElement.dir = this.page.documentElement.dir;
    for (const entry of instructions) {
      if (typeof entry !== 'string' && !entry.printable) continue;
      const line = paper.createElement('p');
      line.textContent = typeof entry === 'string' ? entry : `${entry.label}: ${entry.value}`;
      paper.body.append(line);
    }
    sheet.addEventListener('afterprint', () => frame.remove());
    sheet.print();
  }
}
