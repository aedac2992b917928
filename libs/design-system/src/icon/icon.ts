import { Component, computed, input } from '@angular/core';
import { findDrawing } from './find-drawing';

/** Drawings that turn around on right-to-left pages. Trend arrows, clocks and the brand mark stay as they are. */
const FOLLOWS_READING = /^((chevron|arrow)-(left|right)|stroke|cursor|send|log-(in|out)(-04)?|switch-horizontal-01)$/;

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
  protected readonly address = computed(() => findDrawing(this.name()));
  protected readonly followsReading = computed(() => FOLLOWS_READING.test(this.name()));
}
