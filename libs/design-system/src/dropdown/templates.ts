import { Directive } from '@angular/core';

/** Marks a template for the content of each option's row. */
@Directive({ selector: '[wvIonDropdownItemTemplate]' })
export class WvDropdownItemTemplateDirective {}

/** Marks a template for what the field shows as chosen. */
@Directive({ selector: '[wvIonDropdownSelectedTemplate]' })
export class WvDropdownSelectedTemplateDirective {}

/** Marks a template for the panel's header; it receives the dropdown, which it can close. */
@Directive({ selector: '[wvIonDropdownHeaderTemplate]' })
export class WvDropdownHeaderTemplateDirective {}

/** Marks content that takes the place of the field. */
@Directive({ selector: 'wv-ion-dropdown-trigger, [wvIonDropdownTrigger]' })
export class WvDropdownTriggerDirective {}
