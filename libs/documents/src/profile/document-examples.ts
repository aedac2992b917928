import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { UserStore } from '@wv/domains/shared/user';
import { DocumentExampleComponent } from './document-example';
import { DocumentExampleType, EXAMPLE_DRAWINGS } from './example-drawings';

/** Where households are registered. */
const HOUSE_REGISTERS = ['ID', 'SA', 'TH'];

/** Documents that the broker takes, each with a sketch behind its name. */
@Component({
  selector: 'app-document-examples',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <h2>{{ 'doc_validation_ExamplesProofResidency' | transloco }}</h2>
    <ul>
      @for (type of listed(); track type) {
        <li>
          <button type="button" aria-haspopup="dialog" (click)="dialogs.openDialog(example, { type })">
            <wv-ion-icon name="image" [size]="20" />{{ drawings[type].label | transloco }}
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    h2 {
      margin-block-end: var(--spacing-sm);
      color: var(--text-500);
      font: 500 var(--type-xs);
    }
    li + li {
      border-block-start: 1px solid var(--borders-100);
    }
    button {
      display: flex;
      align-items: center;
      min-block-size: 48px;
      gap: var(--spacing-md);
      color: var(--text-brand);
      font: 600 var(--type-sm);
    }
  `,
})
export class DocumentExamplesComponent {
  readonly types = input.required<readonly DocumentExampleType[]>();
  private readonly country = inject(UserStore).country;
  protected readonly dialogs = inject(DialogService);
  protected readonly example = DocumentExampleComponent;
  protected readonly drawings = EXAMPLE_DRAWINGS;
  protected readonly listed = computed(() =>
    this.types().filter(
      (type) => type !== DocumentExampleType.HouseRegistration || HOUSE_REGISTERS.includes(this.country() ?? ''),
    ),
  );
}
