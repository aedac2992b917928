import { Component, computed, inject, input } from '@angular/core';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { IconComponent } from '@wv/design-system/icon';
import { TooltipDirective, type TooltipOptions } from '@wv/design-system/tooltip';

/** Explains the figure beside it. */
@Component({
  selector: 'lp-hint',
  imports: [IconComponent, TooltipDirective],
  template: `
    <button type="button" class="finger-target" wvIonTooltip [attr.aria-label]="text()" [content]="text()" [options]="options()">
      <wv-ion-icon name="tooltip" [size]="14" />
    </button>
  `,
  styles: `
    :host {
      display: inline-block;
      margin-inline-start: var(--spacing-xs);
      vertical-align: -2px;
    }
    button {
      z-index: 1; /* a finger reaches it over the figure below */
      display: grid;
    }
  `,
})
export class HintComponent {
  /** Already translated. */
  readonly text = input.required<string>();
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  protected readonly options = computed((): TooltipOptions => ({
    position: this.isDesktopWeb() ? 'end' : 'top',
    withArrow: true,
  }));
}
