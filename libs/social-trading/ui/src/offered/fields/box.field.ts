import { Component } from '@angular/core';
import { ButtonComponent } from '@wv/design-system/button';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import type { SelectOption } from '../../controls';
import { Field } from '../../fields/field';
import { ImageComponent } from '../../pieces';

interface BoxOption extends SelectOption {
  bgIcon?: string;
  bgIconDark?: string;
  /** The pictures are the application's own. */
  isRelative?: boolean;
}

interface BoxProps {
  options: BoxOption[];
  description?: string;
  boxedContainerClass?: string;
  pillClass?: string;
  containerClass?: string;
  image?: { wrapperClass?: string; altAttr?: string; fallbackClass?: string };
}

/** One choice by its picture. */
@Component({
  selector: 'common-form-box',
  imports: [ButtonComponent, ImageComponent, SafeSanitisedHtmlPipe],
  template: `
    @if (props.description) {
      <p class="markup" [innerHTML]="text(props.description) | safeSanitisedHtml"></p>
    }
    <div [class]="props.boxedContainerClass" role="group" [attr.aria-label]="text(props.label) || null">
      @for (option of props.options; track option.value) {
        <button
          wvIonButton
          type="button"
          size="64"
          buttonHierarchy="border"
          [class]="(props.pillClass ?? '') + ' ' + (props.containerClass ?? '')"
          [disabled]="formControl.disabled"
          [attr.aria-pressed]="formControl.value === option.value"
          (click)="choose(option.value)"
        >
          @for (picture of [option.bgIcon, option.bgIconDark]; track $index) {
            <common-image
              slot="start"
              [class.dark]="$index === 1"
              [class.light]="$index === 0"
              [url]="picture ?? ''"
              [isRelative]="!!option.isRelative"
              [wrapperClass]="'transition-all duration-200 ' + (props.image?.wrapperClass ?? '')"
              [altAttr]="props.image?.altAttr ?? ''"
              [fallbackClass]="props.image?.fallbackClass ?? ''"
            />
          }
          {{ text(option.label) }}
        </button>
      }
    </div>
  `,
  styleUrl: './box.field.css',
})
export class BoxField extends Field<BoxProps> {
  protected choose(value: unknown): void {
    this.formControl.setValue(value);
    this.formControl.markAsDirty();
    this.formControl.markAsTouched();
  }
}
