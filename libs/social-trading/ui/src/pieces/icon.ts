import { Component, computed, input } from '@angular/core';
import { IconComponent as SheetIcon } from '@wv/design-system/icon';

/** Classes of an icon font that choose its weight and not the drawing. */
const WEIGHTS = /^fa-(solid|regular|light|thin|duotone|brands)$/;

/** The drawing and its size in px that a class list asks for: "far fa-circle-info icon-size-3.5" is the circle in 14 px. */
export function readIconClasses(classes: string): { name?: string; size: number } {
  const tokens = classes.split(/\s+/);
  const size = tokens.find((token) => token.startsWith('icon-size-'))?.slice(10);
  return {
    name: tokens.find((token) => /^(fa|xi)-/.test(token) && !WEIGHTS.test(token)),
    size: size ? Number(size) * 4 : 16,
  };
}

/** An icon asked for by the classes of an icon font, drawn from our own sheet. */
@Component({
  selector: 'common-icon',
  imports: [SheetIcon],
  template: `
    <span
      [class]="
        (containerClass() ?? '') +
        ' select-none bg-no-repeat overflow-hidden flex items-center justify-center text-base ' +
        (isButton() ? 'p-3 w-12 h-12' : 'h-full w-auto')
      "
    >
      @if (icon().name; as name) {
        <wv-ion-icon
          [name]="name"
          [size]="icon().size"
          [class]="
            'text-center min-w-[1rem] min-h-[1rem] text-base p-px ' + (additionalClassName() ?? '') + ' ' + iconClassName()
          "
        />
      }
    </span>
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }
    span {
      display: grid;
      place-items: center;
    }
    .w-12 {
      inline-size: 48px;
      block-size: 48px;
    }
    .fa-solid,
    .fas {
      fill: currentColor;
    }
  `,
})
export class IconComponent {
  readonly containerClass = input<string>();
  readonly additionalClassName = input<string>();
  readonly iconClassName = input<string>();
  readonly isButton = input<boolean>();
  protected readonly icon = computed(() => readIconClasses(this.iconClassName() ?? ''));
}
