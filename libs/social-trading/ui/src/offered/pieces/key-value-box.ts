import { NgTemplateOutlet } from '@angular/common';
import { Component, type TemplateRef, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '../../pieces/icon';
import { TooltipComponent } from '../../pieces/tooltip';
import { ImageComponent } from './image';
import { type KeyValue, KeyValueOptionComponent } from './key-value-option';

export interface KeyValueImage {
  url: string;
  width?: string;
  height?: string;
  class?: string;
  wrapperClass?: string;
  fallbackClass?: string;
  altAttr?: string;
}

/** What a key-and-value row shows. An option built without `show` is shown. */
export class KeyValueOption {
  show = true;
  /** A translation key. */
  key = '';
  value?: KeyValue;
  /** Stands in place of a number. */
  text?: string;
  isEmpty?: boolean;
  icon?: string;
  /** Of the icon: "red" gives the class "text-red". */
  color?: string;
  /** Stands in place of the icon. */
  template?: TemplateRef<unknown>;
  image?: KeyValueImage;
  tooltip?: { show: boolean; title?: string; click?: () => void };
  action?: { show: boolean; title?: string; click?: () => void };
  valueClass?: string;
  keyClass?: string;
  valueFontWeight?: string;
  valueTextSize?: string;
  bypassTranslation?: boolean;

  constructor(option: Partial<KeyValueOption> = {}) {
    Object.assign(this, option);
  }
}

/** A caption and its value, with an icon before them and an explanation or an action behind. */
@Component({
  selector: 'common-key-value-box',
  imports: [
    ButtonComponent,
    IconComponent,
    ImageComponent,
    KeyValueOptionComponent,
    NgTemplateOutlet,
    TooltipComponent,
    TranslocoPipe,
  ],
  templateUrl: './key-value-box.html',
  styleUrl: './key-value-box.css',
})
export class KeyValueBoxComponent {
  readonly option = input<Partial<KeyValueOption>>(new KeyValueOption());
  readonly containerClass = input('items-center space-x-2 2xl:space-x-4');
  readonly optionContainerClass = input('flex-col justify-center');
  readonly keyClass = input('');
  readonly valueClass = input('');
  readonly isCentered = input(false);
  readonly isVertical = input(false);

  /** Caption and value at both ends of a line; lines below each other are separated by a hairline. */
  protected readonly isLine = computed(() => !this.optionContainerClass().includes('flex-col'));
  protected readonly iconClasses = computed(() => {
    const { value, text, color } = this.option();
    const isBare = value?.number === undefined && !text && !color;
    return [isBare && 'text-lightSlate dark:text-gray', color && `text-${color}`, 'icon-size-5 px-1'].filter(Boolean).join(' ');
  });
}
