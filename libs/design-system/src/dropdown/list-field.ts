import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { FieldComponent, FieldOptionsDirective, type FieldSize, InputFooterComponent } from '../field';
import { IconComponent } from '../icon';
import { ChoiceOptionsDirective } from './choice-options.directive';
import { ListTriggerDirective } from './list-trigger.directive';

/** Pixels, by the height of the field. */
const chevronSizes: Partial<Record<FieldSize, number>> = { '32': 14, '40': 16 };

/** The closed look of a field that opens a list: a box with what is chosen, or the caller's own trigger in its place. */
@Component({
  selector: 'wv-ion-list-field',
  imports: [FieldComponent, IconComponent, InputFooterComponent, ListTriggerDirective, NgTemplateOutlet],
  templateUrl: './list-field.html',
  styleUrl: './list-field.css',
})
export class ListFieldComponent {
  /** For the caller's own template. */
  readonly chosen = input.required<unknown>();
  readonly isEmpty = input.required<boolean>();
  readonly trigger = viewChild.required(ListTriggerDirective);

  protected readonly choice = inject(ChoiceOptionsDirective);
  protected readonly options = inject(FieldOptionsDirective);
  protected readonly hasNothing = computed(() => this.isEmpty() && !this.choice.selectedTemplate());
  protected readonly chevronSize = computed(() => chevronSizes[this.options.size()] ?? 20);
}
