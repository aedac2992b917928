import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { FieldWrapper, type FormlyFieldConfig } from '@ngx-formly/core';
import { IconComponent } from '../../../pieces';

export interface Addon {
  /** The classes of an icon, as "far fa-circle-info". */
  icon?: string;
  text?: string;
  onClick?: (props: FormlyFieldConfig['props'], wrapper: FieldWrapper, event: Event) => void;
}

/** Something small before and behind a field: an icon, a unit, a button. */
@Component({
  selector: 'common-form-wrapper-addons',
  imports: [IconComponent, NgTemplateOutlet],
  template: `
    <div [class]="'relative flex items-center ' + (props['addonContainerClass'] ?? '')">
      <ng-container [ngTemplateOutlet]="addon" [ngTemplateOutletContext]="{ $implicit: props['addonLeft'] }" />
      <div class="field"><ng-container #fieldComponent /></div>
      <ng-container [ngTemplateOutlet]="addon" [ngTemplateOutletContext]="{ $implicit: props['addonRight'] }" />
    </div>

    <ng-template #addon let-addon>
      @if (addon?.onClick) {
        <button type="button" (click)="addon.onClick(props, this, $event)">
          <ng-container [ngTemplateOutlet]="content" [ngTemplateOutletContext]="{ $implicit: addon }" />
        </button>
      } @else if (addon) {
        <span><ng-container [ngTemplateOutlet]="content" [ngTemplateOutletContext]="{ $implicit: addon }" /></span>
      }
    </ng-template>
    <ng-template #content let-addon>
      @if (addon.icon) {
        <common-icon [iconClassName]="addon.icon" />
      }
      @if (addon.text) {
        <span class="text-primary dark:text-white">{{ addon.text }}</span>
      }
    </ng-template>
  `,
  styles: `
    div {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    .field {
      display: block;
      flex: 1;
      min-inline-size: 0;
    }
  `,
})
export class AddonsWrapper extends FieldWrapper {}
