import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

@Component({
  selector: 'wv-form-list-field',
  imports: [SafeSanitisedHtmlPipe],
  template: `
    <ul [class]="props.style ? props.style + '-style' : ''">
      @for (item of props.list; track $index) {
        <li [innerHTML]="$any(item) | safeSanitisedHtml"></li>
      }
    </ul>
  `,
  styleUrl: './list.css',
})
export class ListFieldComponent extends FieldComponent {}
