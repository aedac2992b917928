import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { settings } from '@wv/core/config';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { UserStore } from '@wv/domains/shared/user';
import { type DocumentExampleType, EXAMPLE_DRAWINGS } from './example-drawings';
import { DOCUMENT_EXAMPLE_IMAGES } from './example-pictures';

/** For `openDialog`: how such a document looks in the client's country, or what has to be readable on any. */
@Component({
  selector: 'app-document-example-modal',
  imports: [ModalComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-modal>
      <h2 wvIonModalHeader>{{ drawing().title | transloco }}</h2>
      @for (address of pictures(); track address) {
        <img [src]="address" [alt]="drawing().label | transloco" (error)="isMissing.set(true)" />
      } @empty {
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
            <rect
              class="marked"
              rx="4"
              [attr.x]="part.x"
              [attr.y]="part.y"
              [attr.width]="part.width"
              [attr.height]="part.height"
            />
            @for (text of part.texts; track text) {
              <text [attr.x]="part.x + part.width / 2" [attr.y]="part.y + (part.height / part.texts.length) * ($index + 0.5)">
                {{ text | transloco }}
              </text>
            }
          }
        </svg>
      }
    </wv-ion-modal>
  `,
  styles: `
    img,
    svg {
      margin: var(--spacing-lg) auto 0;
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
  private readonly country = inject(UserStore).country;
  protected readonly isMissing = signal(false);
  protected readonly pictures = computed(() => {
    const names = settings.documentExamples && !this.isMissing() && DOCUMENT_EXAMPLE_IMAGES[this.country() ?? '']?.[this.type()];
    return (names || []).map((name) => settings.documentExamples + name);
  });
  protected readonly drawing = computed(() => EXAMPLE_DRAWINGS[this.type()]);
}
