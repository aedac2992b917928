import { Component, booleanAttribute, inject, input, signal } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { AssetToShadowDomDirective } from '../asset-to-shadow-dom';
import { BreakpointsService } from '../breakpoints';
import { TimeoutStateDirective } from '../timeout-state';
import { TooltipDirective } from '../tooltip';

/** One entry of the navigation: an icon with a tooltip in the desktop's rail, an icon over its label in the phone's tab bar. */
@Component({
  selector: 'wv-ion-nav-button',
  imports: [AssetToShadowDomDirective, IonLabel, IonTabButton, TimeoutStateDirective, TooltipDirective],
  templateUrl: './nav-button.html',
  styleUrl: './nav-button.css',
})
export class NavButtonComponent {
  readonly label = input.required<string>();
  /** The address of an SVG file. Its root gets "animate" after a click, and "fill" while the entry is the chosen one. */
  readonly iconPath = input.required<string>();
  readonly dot = input<unknown>(false);
  readonly appcuesId = input<string>();
  readonly selected = input(false, { transform: booleanAttribute });
  readonly hideActive = input(false, { transform: booleanAttribute });
  readonly tab = input<string>();
  protected readonly clicked = signal(false);
  protected readonly isDesktop = inject(BreakpointsService).isDesktopWeb;
}
