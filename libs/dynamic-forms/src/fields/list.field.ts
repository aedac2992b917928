import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

@Component({
  selector: 'wv-form-list-field',
  imports: [SafeSanitisedHtmlPipe],
  template: `
    <ul [class]="props.style ? props.style + '-style' : ''">
      @for (item of props.list; track $index) {
        <li><div class="markup" [innerHTML]="$any(item) | safeSanitisedHtml"></div></li>
      }
    </ul>
  `,
  styleUrl: './list.css',
})
export class ListFieldComponent extends FieldComponent {}
