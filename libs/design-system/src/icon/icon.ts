import { Component, computed, input } from '@angular/core';
import { getAssetsPath } from '@wv/core/util';

/** One drawing of the icon sheet, in the colour of the text beside it. Decoration: its button or link carries the name. */
@Component({
  selector: 'wv-ion-icon',
  template: '<svg aria-hidden="true" focusable="false"><use [attr.href]="address()" /></svg>',
  styleUrl: './icon.css',
  host: { '[style.--icon-size.px]': 'size()' },
})
export class IconComponent {
  /** As in the icon table, without folder and ending: "bell", "chevron-down". */
  readonly name = input.required<string>();
  readonly size = input(24);
  protected readonly address = computed(() => `${getAssetsPath('icons.svg', 'host')}#${this.name()}`);
}
