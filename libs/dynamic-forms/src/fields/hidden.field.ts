import { Component } from '@angular/core';
import { FieldComponent } from './field';

/** An answer that a script keeps up to date and nobody sees. */
@Component({ selector: 'wv-hidden-field', template: '', host: { class: 'hidden' }, styles: ':host { display: none; }' })
export class HiddenFieldComponent extends FieldComponent {}
