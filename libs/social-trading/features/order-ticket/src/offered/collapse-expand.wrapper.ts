import { Component, type OnInit, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { FieldWrapper } from '@ngx-formly/core';
import { IconComponent } from '@wv/design-system/icon';

/** Throws if a record lacks a property of its own. */
export function assertProperty(record: object, name: string, message = `Object must have ${name}`): void {
  if (!Object.hasOwn(record, name)) throw new Error(message);
}

/** Flips a flag of the whole form, by which its fields may hide themselves. */
@Component({
  selector: 'common-form-collapse-expand-wrapper',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <button
      type="button"
      [attr.aria-label]="'ticket_details' | transloco"
      [attr.aria-expanded]="collapsed() === undefined ? null : !collapsed()"
      (click)="flip()"
    >
      [
      @if (collapsed() !== undefined) {
        <wv-ion-icon [name]="collapsed() ? 'plus' : 'minus'" [size]="12" />
      }
      ]
    </button>
    <ng-container #fieldComponent />
  `,
  styles: `
    :host {
      display: block;
    }
    /* Stays in view above a long field, and covers none. */
    button {
      position: sticky;
      inset-block-start: 0;
      z-index: 1;
      display: flex;
      align-items: center;
      min-block-size: 24px;
    }
  `,
})
export class CollapseExpandWrapper extends FieldWrapper implements OnInit {
  /** Undefined for a form without such a flag. */
  protected readonly collapsed = signal<boolean | undefined>(undefined);

  ngOnInit(): void {
    try {
      assertProperty(this.formState, 'collapsed', 'formState must have collapsed property');
      this.collapsed.set(this.formState.collapsed);
    } catch (error) {
      console.error(error);
    }
  }

  protected flip(): void {
    if (this.collapsed() === undefined) return;
    this.formState.collapsed = !this.collapsed();
    this.collapsed.set(this.formState.collapsed);
  }
}
