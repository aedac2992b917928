import { Component, booleanAttribute, computed, inject, input, model, viewChild } from '@angular/core';
import { wasOpened } from '../adaptive-panel';
import { FieldComponent, FieldOptionsDirective, FieldSize } from '../field';
import { IconComponent } from '../icon';
import { ListTriggerDirective } from './list-trigger.directive';

/** Pixels, by the height of the field. */
const chevronSizes: Partial<Record<FieldSize, number>> = { '32': 14, '40': 16 };

/** The closed look of a field that opens a list: a box with what is chosen, or the caller's own trigger in its place. */
@Component({
  selector: 'wv-ion-list-field',
  imports: [FieldComponent, IconComponent, ListTriggerDirective],
  templateUrl: './list-field.html',
  styleUrl: './list-field.css',
})
export class ListFieldComponent {
  readonly labelId = input.required<string>();
  readonly valueId = input.required<string>();
  readonly hasOwnTrigger = input(false, { transform: booleanAttribute });
  readonly isEmpty = input(false);
  readonly open = model.required<boolean>();
  readonly wasOpened = wasOpened(this.open);
  readonly trigger = viewChild.required(ListTriggerDirective);

  protected readonly options = inject(FieldOptionsDirective);
  protected readonly chevronSize = computed(() => chevronSizes[this.options.size()] ?? 20);
}
