import { Component, booleanAttribute, input, output, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { TooltipDirective, type TooltipOptions } from '@wv/design-system/tooltip';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { IconComponent } from './icon';

/** Explains a term in a sentence. */
@Component({
  selector: 'common-tooltip',
  imports: [ButtonComponent, IconComponent, SafeSanitisedHtmlPipe, TooltipDirective, TranslocoPipe],
  template: `
    @let text = bypassTranslation() || !message() ? message() : (message() | transloco);
    <button
      wvIonButton
      wvIonTooltip
      type="button"
      size="24"
      buttonHierarchy="linkLeftAlign"
      [attr.aria-label]="'common.moreInformation' | transloco"
      [content]="isHtmlText() ? html : text"
      [isOpen]="isOpen()"
      [options]="options"
      (isOpenChange)="follow($event)"
    >
      <common-icon [iconClassName]="iconClassName()" />
    </button>
    <ng-template #html><div class="markup" [innerHTML]="text | safeSanitisedHtml"></div></ng-template>
  `,
  styles: ':host { display: inline-block; vertical-align: middle; }',
})
export class TooltipComponent {
  readonly iconClassName = input('far fa-circle-info icon-size-3.5');
  readonly message = input('');
  readonly bypassTranslation = input(false, { transform: booleanAttribute });
  readonly isHtmlText = input(false, { transform: booleanAttribute });
  /** The client has read it. */
  readonly activate = output();

  protected readonly isOpen = signal(false);
  protected readonly options: TooltipOptions = { position: 'top', withArrow: true };

  protected follow(isOpen: boolean): void {
    this.isOpen.set(isOpen);
    if (!isOpen) this.activate.emit();
  }
}
