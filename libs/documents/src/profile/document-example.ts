import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ModalHeaderDirective } from '@wv/design-system/modal';
import { type DocumentExampleType, EXAMPLE_DRAWINGS } from './example-drawings';

/** For `openDialog`: how such a document looks, and what has to be readable on it. */
@Component({
  selector: 'app-document-example',
  imports: [ModalHeaderDirective, TranslocoPipe],
  template: `
    <h2 wvIonModalHeader>{{ drawing().label | transloco }}</h2>
    <svg [attr.viewBox]="'0 0 320 ' + drawing().height" role="img" [attr.aria-label]="'doc_example_about' | transloco">
      @for (line of drawing().lines; track $index) {
        <rect [attr.x]="line.x" [attr.y]="line.y" [attr.width]="line.width" [attr.height]="line.height" />
      }
      @for (line of drawing().strong; track $index) {
        <rect class="strong" [attr.x]="line.x" [attr.y]="line.y" [attr.width]="line.width" [attr.height]="line.height" />
      }
      @if (drawing().portrait; as at) {
        <rect class="portrait" rx="6" [attr.x]="at.x" [attr.y]="at.y" [attr.width]="at.width" [attr.height]="at.height" />
        <circle class="strong" [attr.cx]="at.x + at.width / 2" [attr.cy]="at.y + 40" r="16" />
        <path class="strong" [attr.d]="'M' + (at.x + 12) + ' ' + (at.y + at.height) + 'a30 38 0 0 1 60 0'" />
      }
      @for (part of drawing().marked; track $index) {
        <rect class="marked" rx="4" [attr.x]="part.x" [attr.y]="part.y" [attr.width]="part.width" [attr.height]="part.height" />
        @for (text of part.texts; track text) {
          <text [attr.x]="part.x + part.width / 2" [attr.y]="part.y + (part.height / part.texts.length) * ($index + 0.5)">
            {{ text | transloco }}
          </text>
        }
      }
    </svg>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-lg);
      padding: var(--spacing-3xl) var(--spacing-xl) var(--spacing-xl);
    }
    h2 {
      font: 600 var(--type-lg);
    }
    svg {
      inline-size: 100%;
      max-block-size: 70dvh;
      border: 1px solid var(--borders-200);
      border-radius: var(--radius-lg);
      fill: var(--borders-300);
    }
    .strong {
      fill: var(--text-500);
    }
    .portrait {
      fill: var(--background-100);
    }
    .marked {
      fill: none;
      stroke: var(--borders-brand);
      stroke-width: 2;
    }
    text {
      fill: var(--text-1000);
      font: 600 var(--type-xs);
      text-anchor: middle;
      dominant-baseline: central;
    }
  `,
})
export class DocumentExampleComponent {
  readonly type = input.required<DocumentExampleType>();
  protected readonly drawing = computed(() => EXAMPLE_DRAWINGS[this.type()]);
}
