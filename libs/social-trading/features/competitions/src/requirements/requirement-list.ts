import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { SafeSanitisedHtmlPipe, commaIn } from '@wv/domains/shared/ui';
import type { CompetitionRequirementRow } from '@wv/social-trading/core/competitions';
import type { KeyTable } from '@wv/social-trading/core/keys';
import { TranslateDynamicPipe } from '@wv/social-trading/core/texts';

/** The conditions of joining, each with a sign whether the client meets it. */
@Component({
  selector: 'st-requirement-list',
  imports: [IconComponent, SafeSanitisedHtmlPipe, TranslateDynamicPipe, TranslocoPipe],
  template: `
    <p class="missing">
      {{
        'requirements_missing'
          | transloco: { title: title() || ('requirements_this' | transloco), count: rows().length, missing: missing() }
      }}
    </p>
    @for (row of sorted(); track row.type) {
      <div [class.met]="row.isPassed">
        <wv-ion-icon [name]="row.isPassed ? 'circle-check' : 'circle-x'" [size]="20" />
        @let text = row.type | translateDynamic: table() : { value: write(row.value) };
        @if (hasMarkup()) {
          <p class="markup" [innerHTML]="text | safeSanitisedHtml"></p>
        } @else {
          <p>{{ text }}</p>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .missing {
      margin-block-end: var(--spacing-lg);
    }
    div {
      display: flex;
      align-items: center;
      gap: var(--spacing-lg);
      min-block-size: 52px;
      border-block-start: 1px solid var(--borders-100);
      font: 500 var(--type-md);
    }
    wv-ion-icon {
      color: var(--error);
    }
    .met {
      color: var(--text-500);
      font-weight: 400;
    }
    .met wv-ion-icon {
      color: var(--success);
    }
  `,
})
export class RequirementListComponent {
  readonly rows = input.required<readonly CompetitionRequirementRow[]>();
  /** From a row's type to its text. */
  readonly table = input.required<KeyTable>();
  readonly title = input<string>();
  readonly hasMarkup = input(false, { transform: booleanAttribute });
  protected readonly missing = computed(() => this.rows().filter(({ isPassed }) => !isPassed).length);
  private readonly language = inject(TranslocoService).getActiveLang();
  /** What is still to be done stands first. */
  protected readonly sorted = computed(() => this.rows().toSorted((one, other) => Number(one.isPassed) - Number(other.isPassed)));

  protected write(value: CompetitionRequirementRow['value']): string {
    return typeof value === 'number' ? value.toLocaleString('en') : [value ?? []].flat().join(commaIn(this.language));
  }
}
