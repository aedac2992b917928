import { Service, computed, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { API } from '@wv/core/config';
import { Gateway, LoadingStateService } from '@wv/core/data-access';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { ThirdPartyProvider, UserStore, jumioProvider, shuftiProProvider } from '@wv/domains/shared/user';
import { type Observable, defer, map, of, tap } from 'rxjs';
import * as z from 'zod/mini';
import { CheckStartSchema, type StartedCheck, toStartedCheck } from './identity-check-schemas';

const { users } = API;
const paths: Record<ThirdPartyProvider, { start: string; submit: string }> = {
  Jumio: { start: users.jumioStart, submit: users.jumioSubmit },
  ShuftiPro: { start: users.shuftiProStart, submit: users.shuftiProSubmitted },
  SumSub: { start: users.sumSubStart, submit: users.sumSubSubmitted },
};

/** Starts and completes the client's identity check with the provider of their verification. Each screen provides its own. */
@Service({ autoProvided: false })
export class ThirdPartyUploadApiService extends LoadingStateService {
  private readonly gateway = inject(Gateway);
  private readonly notifications = inject(NotificationController);
  private readonly texts = inject(TranslocoService);
  private readonly user = inject(UserStore);
  private started?: StartedCheck;

  readonly provider = computed<ThirdPartyProvider>(() => {
    const flow = this.user.validationState()?.flowId ?? '';
    if (jumioProvider.includes(flow)) return ThirdPartyProvider.Jumio;
    return shuftiProProvider.includes(flow) ? ThirdPartyProvider.ShuftiPro : ThirdPartyProvider.SumSub;
  });

  /** A check that has started successfully continues, without asking the gateway again. */
  startVerification(): Observable<StartedCheck> {
    return defer(() => {
      if (this.started?.initSucceeded) return of(this.started);
      const call = { tag: '[ONBOARDING] error on starting verification process:', unwrap: true, body: this.request() };
      return this.trackLoading(this.gateway.post(paths[this.provider()].start, CheckStartSchema, call)).pipe(
        map(toStartedCheck),
        tap({
          next: (check) => (this.started = check),
          error: () => this.notifications.warning({ text: 'doc_validation_errorOnStarting' }),
        }),
      );
    });
  }

  submitVerification(): Observable<unknown> {
    return defer(() => {
      const call = { tag: '[ONBOARDING] error on submitting verification process:', body: this.request() };
      return this.trackSubmitting(this.gateway.post(paths[this.provider()].submit, z.unknown(), call));
    });
  }

  private request() {
    return { profileId: String(this.user.profileId() ?? ''), locale: this.texts.getActiveLang() };
  }
}
