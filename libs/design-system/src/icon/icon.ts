import { Component, computed, input } from '@angular/core';
import { getAssetsPath } from '@wv/core/util';

/** Drawings with a direction of reading. Trend arrows, clocks and the brand mark stay as they are. */
const FOLLOWS_READING = /^((chevron|arrow)-(left|right)|stroke|cursor|send|delete|log-(in|out)(-04)?|switch-horizontal-01)$/;

/** Nobody waits for drawings that the page does not show at first: the build names those of the log-in, and those of the opening. */
const { icons = '{}' } = document.documentElement.dataset as { icons?: string };
const { first = [], opening = [] } = JSON.parse(icons) as Record<'first' | 'opening', readonly string[] | undefined>;
const isSignedIn = document.documentElement.classList.contains('signed-in');

function sheetOf(name: string): string {
  if (first.includes(name)) return isSignedIn ? 'icons-opening.svg' : 'icons-first.svg'; // both have them
  return opening.includes(name) ? 'icons-opening.svg' : 'icons.svg';
}

/** One drawing of the icon sheet, in the colour of the text beside it. Decoration: its button or link carries the name. */
@Component({
  selector: 'wv-ion-icon',
  template: '<svg aria-hidden="true" focusable="false"><use [attr.href]="address()" /></svg>',
  styleUrl: './icon.css',
  host: { '[style.--icon-size.px]': 'size()', '[class.mirror]': 'followsReading()' },
})
export class IconComponent {
  /** As in the icon table, without folder and ending: "bell", "chevron-down". */
  readonly name = input.required<string>();
  /** In px. Without it, the place decides (a button's slot), else 24. */
  readonly size = input<number>();
  protected readonly address = computed(() => `${getAssetsPath(sheetOf(this.name()), 'host')}#${this.name()}`);
  protected readonly followsReading = computed(() => FOLLOWS_READING.test(this.name()));
}
