import { inject } from '@angular/core';
import { signalStore, withMethods } from '@ngrx/signals';
import { API } from '@wv/core/config';
import { Gateway, getVzReferenceId } from '@wv/core/data-access';
import { EligibilityStatus, RegistrationStatus, VpsEligibilityDataSchema } from '@wv/domains/shared/client-trading/data-access';
import { activeAccount, withLoad } from '@wv/domains/shared/data-access';
import { map, tap } from 'rxjs';
import * as z from 'zod/mini';
import { injectClaim } from './claim';

const registrationSchema = z.object({ data: z.object({ status: z.enum(RegistrationStatus) }) });

/** The private server of the account in use. */
export const VpsStore = signalStore(
  withLoad(
    { status: null as EligibilityStatus | null },
    () =>
      inject(Gateway)
        .get(API.vps.getVpsStatus, VpsEligibilityDataSchema, { tag: '[VPS] loading' })
        .pipe(map(({ data }) => ({ status: data.status }))),
    activeAccount,
  ),
  withMethods((store, gateway = inject(Gateway), claim = injectClaim()) => ({
    /** Only what is free: nobody agrees to a fee by one press. */
    register() {
      const call = { tag: '[VPS] registering', reference: getVzReferenceId(), body: {} };
      const request = gateway.post(API.vps.registerVps, registrationSchema, call).pipe(
        tap(({ data }) => {
          if (data.status === RegistrationStatus.Failure) throw new Error('No server could be set up');
          store.reload();
        }),
      );
      return claim('private server', request, store.reloadStream(), () => store.status() === EligibilityStatus.HasActiveFreeVps);
    },
  })),
);
