import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

/** A list whose items may hold lists of their own. */
@Component({
  selector: 'wv-form-multi-level-list-field',
  imports: [NgTemplateOutlet, SafeSanitisedHtmlPipe],
  template: `
    <ng-template #items let-list>
      @for (item of list; track $index) {
        <li [class]="item.style">
          <span class="markup" [innerHTML]="item.title | safeSanitisedHtml"></span>
          @if (item.children?.length) {
            <ul>
              <ng-container [ngTemplateOutlet]="items" [ngTemplateOutletContext]="{ $implicit: item.children }" />
            </ul>
          }
          @if (item.subtitle) {
            <div class="markup" [innerHTML]="item.subtitle | safeSanitisedHtml"></div>
          }
        </li>
      }
    </ng-template>
    <ul [class]="props.style ? props.style + '-style' : ''">
      <ng-container [ngTemplateOutlet]="items" [ngTemplateOutletContext]="{ $implicit: props.list }" />
    </ul>
  `,
  styleUrl: './list.css',
})
export class MultiLevelListFieldComponent extends FieldComponent {}
