import { Service, inject } from '@angular/core';
import { Dispatcher, type EventInstance } from '@ngrx/signals/events';
import { ClientHereStore, type VerificationType } from '@wv/social-trading/core/client';
import { accessControlEvents as events } from './access-control.events';
import { FeatureFlagsStore } from '../../../users/access/feature-flags.store';

const verificationEvents = {
  invalidAccount: events.userPassKycFails,
  onlyDemoAccounts: events.userHasRealAccountFails,
  userAccountAbuser: events.userIsAnAbuser,
  verifiedAccount: events.verificationLayerPassed,
} as const;

const flagFailures: Readonly<Record<string, typeof events.investorAccountFeatureFails | undefined>> = {
  investorAccount: events.investorAccountFeatureFails,
};

/**
 * Lets only those through who may do something, and explains to the others why not:
 * `access.protectWithAccountVerification()?.protectWithFeatureFlags('investorAccount')?.handle(copy)`.
 */
@Service()
export class UserAccessControlService {
  private readonly flags = inject(FeatureFlagsStore);
  private readonly dispatcher = inject(Dispatcher);

  readonly verificationType = inject(ClientHereStore).verificationType;

  protectWithAccountVerification(notify = true, required: VerificationType = 'verifiedAccount'): this | undefined {
    const found = this.verificationType();
    const passes = found === required;
    if (passes) this.dispatcher.dispatch(events.verificationLayerPassed());
    else if (notify) this.dispatcher.dispatch(verificationEvents[found]());
    return passes ? this : undefined;
  }

  /** All flags must be on; the first that is off decides what the client is told. */
  protectWithFeatureFlags(flags: string | readonly string[], notify = true): this | undefined {
    const off = [flags].flat().find((flag) => !this.flags.isOn(flag));
    if (off === undefined) {
      queueMicrotask(() => this.dispatcher.dispatch(events.featureFlagsLayerPassed()));
      return this;
    }
    const failure = notify && flagFailures[off];
    if (failure) this.dispatcher.dispatch(failure());
    return undefined;
  }

  protectWithPredicate<Argument>(
    predicate: (argument: Argument) => boolean,
    argument: Argument,
    failure: EventInstance<string, unknown>,
    pass: EventInstance<string, unknown>,
    notify = true,
  ): this | undefined {
    const passes = predicate(argument);
    if (passes || notify) this.dispatcher.dispatch(passes ? pass : failure);
    return passes ? this : undefined;
  }

  handle<Value, Result>(operation: (values: Value[]) => Result, ...values: Value[]): Result {
    return operation(values);
  }
}
