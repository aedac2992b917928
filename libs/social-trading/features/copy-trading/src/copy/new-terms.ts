import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MoneyPipe } from '@wv/domains/shared/ui';
import type { Strategy } from '../strategies/strategy';

/** What has changed about a strategy since the client decided to copy it. Nothing was sent. */
@Component({
  selector: 'st-new-terms',
  imports: [MoneyPipe, TranslocoPipe],
  template: `
    @let now = strategy();
    @let before = former();
    <b>{{ 'copy_changed' | transloco }}</b>
    @if (now.commission !== before.commission) {
      <p>{{ 'copy_changed_fee' | transloco: { now: now.commission, before: before.commission } }}</p>
    }
    @if (now.minimumInvestment !== before.minimumInvestment) {
      @let least = (now.minimumInvestment | money: now.currency) || '–';
      @let formerly = (before.minimumInvestment | money: before.currency) || '–';
      <p>{{ 'copy_changed_minimum' | transloco: { now: least, before: formerly } }}</p>
    }
    <p>{{ 'copy_changed_check' | transloco }}</p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-xs);
      padding: var(--spacing-lg) var(--spacing-xl);
      border: 1px solid var(--warning);
      border-radius: var(--radius-xl);
      font: 400 var(--type-sm);
    }
  `,
  host: { role: 'alert' },
})
export class NewTermsComponent {
  readonly strategy = input.required<Strategy>();
  readonly former = input.required<Strategy>();
}
