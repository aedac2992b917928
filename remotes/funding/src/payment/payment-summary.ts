import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MoneyPipe, writeDigits } from '@wv/domains/shared/ui';
import type { PaymentKind } from '../data/payment-kinds';
import type { PaymentSummary } from '../data/payment-records';
import type { Arrival } from './arrival';
import type { DestinationLine } from './destination';

/** What a payment comes to, before the client agrees. */
@Component({
  selector: 'fun-payment-summary',
  imports: [MoneyPipe, TranslocoPipe],
  templateUrl: './payment-summary.html',
  styleUrl: './payment-facts.css',
})
export class PaymentSummaryComponent {
  readonly kind = input.required<PaymentKind>();
  readonly summary = input.required<PaymentSummary>();
  readonly account = input.required<{ id: number; name: string }>();
  readonly arrival = input<Arrival>();
  readonly destination = input<readonly DestinationLine[]>([]);

  protected readonly writeDigits = writeDigits;
}
