import { NgTemplateOutlet } from '@angular/common';
import { Component, type TemplateRef, input } from '@angular/core';

/** What a tooltip shows: in a bubble on desktop, plain inside a sheet. */
@Component({
  selector: 'wv-ion-tooltip',
  imports: [NgTemplateOutlet],
  template: `
    <div role="tooltip" [class.tooltip-desktop]="isDesktop()">
      {{ contentString() }}
      <ng-container [ngTemplateOutlet]="templateRef() ?? null" />
    </div>
  `,
  styleUrl: './tooltip.css',
})
export class TooltipComponent {
  readonly contentString = input('');
  readonly templateRef = input<TemplateRef<unknown>>();
  readonly isDesktop = input(true);
}
