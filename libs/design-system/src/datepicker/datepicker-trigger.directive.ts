import { Directive } from '@angular/core';

/** Marks content that takes the place of the typed box. */
@Directive({ selector: 'wv-ion-datepicker-trigger, [wvIonDatepickerTrigger]' })
export class DatepickerTriggerDirective {}
