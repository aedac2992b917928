import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

@Component({
  selector: 'wv-form-title-field',
  imports: [SafeSanitisedHtmlPipe],
  template: `
    <div [class]="props.cssClasses">
      @if (props.subheading) {
        <p class="subheading markup" [innerHTML]="props.subheading | safeSanitisedHtml"></p>
      } @else {
        <h3 class="title">{{ props.value }}</h3>
      }
      @if (subtitle) {
        <p class="markup" [innerHTML]="subtitle | safeSanitisedHtml"></p>
      }
    </div>
  `,
  styles: `
    .title {
      color: var(--text-1000);
      font: 600 var(--type-lg);
    }
    .subheading {
      color: var(--text-950);
      font: 600 var(--type-md);
    }
    p {
      color: var(--text-500);
      font: 400 var(--type-sm);
    }
  `,
})
export class TitleFieldComponent extends FieldComponent {
  protected get subtitle(): string | undefined {
    const { subtitle } = this.props;
    return typeof subtitle === 'string' ? subtitle : subtitle?.value;
  }
}
