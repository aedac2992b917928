import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { IncrementalInputComponent } from '@wv/domains/shared/ui';
import { BoundedStepService } from './bounded-step.service';
import { OnlyNumberDirective } from './only-number.directive';
import { TargetFieldBase, TargetKind } from './target-field-base';

export const imports = [IncrementalInputComponent, OnlyNumberDirective, ReactiveFormsModule, TranslocoPipe];
export const providers = [BoundedStepService];

@Component({ selector: 'common-form-take-profit-v2', imports, providers, templateUrl: './target.field.html' })
export class TakeProfitField extends TargetFieldBase {
  protected readonly isLarge: boolean = false;

  constructor() {
    super(TargetKind.takeProfit, 'ticket_take_profit');
  }

  get takeProfitControl() {
    return this.formControl;
  }
}

@Component({ selector: 'common-form-stop-loss-v2', imports, providers, templateUrl: './target.field.html' })
export class StopLossField extends TargetFieldBase {
  protected readonly isLarge: boolean = false;

  constructor() {
    super(TargetKind.stopLoss, 'ticket_stop_loss');
  }

  get stopLossControl() {
    return this.formControl;
  }
}
