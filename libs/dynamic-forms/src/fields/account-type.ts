import { Component, computed, input } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';
import { RadioOptionComponent } from '@wv/design-system/radio';
import { AssetsPipe, SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';

const pictures = new Map([
  ['standard', 'standard'],
  ['ultra-low-standard', 'standard'],
  ['micro', 'ultralow'],
  ['ultra-low-micro', 'ultralow'],
  ['shares', 'shares'],
  ['wvpro', 'pro'],
]);

/** One account type to choose from, with what it offers. */
@Component({
  selector: 'wv-account-type',
  imports: [AssetsPipe, IconComponent, SafeSanitisedHtmlPipe],
  template: `
    <label>
      <input
        type="radio"
        class="sr-only"
        [value]="value()"
        [name]="name()"
        [checked]="isChecked()"
        [disabled]="disabled()"
        (click)="handleClick()"
      />
      <span class="label">
        <ng-content />
        @if (isChecked()) {
          <span class="check" [class.check-error]="isInvalid()"
            ><wv-ion-icon [name]="isInvalid() ? 'x' : 'check'" [size]="14"
          /></span>
        } @else {
          <span class="circle"></span>
        }
      </span>
      <span class="description markup" [innerHTML]="description() | safeSanitisedHtml"></span>
      <img alt="" width="73" height="59" [src]="picture() | assets: 'host'" />
    </label>
  `,
  styleUrls: ['./tile.css', './account-type.css'],
  host: { class: 'option', '[class.selected]': 'isChecked()', '[class.invalid]': 'isChecked() && isInvalid()' },
})
export class AccountTypeComponent extends RadioOptionComponent {
  readonly description = input.required<string>();
  readonly key = input.required<string>();
  protected readonly picture = computed(() => `icons/${pictures.get(this.key()) ?? 'zero'}.webp`);
}
