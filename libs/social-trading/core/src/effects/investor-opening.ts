import { Injector, inject } from '@angular/core';
import { Events } from '@ngrx/signals/events';
import { UserStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { type AnyEvent, injectRequests } from '@wv/social-trading/core/gateway';
import {
  DialogIds,
  StModalService,
  TagManagerEvent,
  TagManagerService,
  ToasterNotificationService,
} from '@wv/social-trading/core/shell';
import { StUserService, UsersStore, userEvents as events } from '@wv/social-trading/core/users';
import { type Observable, defer, exhaustMap, last, map, switchMap } from 'rxjs';

/** A dialog's id, although it reads like the key of a text. */
const CREATE_INVESTOR = ['common', 'createInvestor'].join('.');

const BLACKLISTED = {
  title: 'access_blacklisted_title',
  content: 'access_blacklisted_text',
  discardButtonName: 'access_understood',
  showCancelButton: false,
};

/** The way to an investor account: its form, the account itself, and what stands in the way of either. */
export function injectInvestorOpening(): readonly Observable<AnyEvent>[] {
  const [request, all, api, injector] = [injectRequests(), inject(Events), inject(StUserService), inject(Injector)];
  const [modals, toasts, googleTagManagerService] = [
    inject(StModalService),
    inject(ToasterNotificationService),
    inject(TagManagerService),
  ];
  const [client, store] = [inject(UserStore), inject(UsersStore)];

  const accounts$ = defer(async () => injector.get((await import('./investor-accounts')).InvestorAccountService));

  /** The new account is the one whose figures the pages show. Mostly the record here is older than it, and has to be read again. */
  const setInvestorTradingAccountId = () => {
    const account = store.user()?.accounts.find(({ is_investor, is_archived }) => is_investor && !is_archived);
    return account
      ? events.setSelectedTradingAccount({ tradingAccount: account.login, isTradingActive: false })
      : events.initUsers();
  };

  return [
    request(
      events.fetchCreateAccountForm,
      () =>
        accounts$.pipe(
          switchMap((accounts) =>
            accounts.getCreateInvestorForm(api.phoneHeaders()).pipe(map((form) => accounts.createFormConfig(form))),
          ),
        ),
      (formFields) => events.fetchCreateAccountFormSuccess({ formFields }),
      (error) => events.fetchCreateAccountFormFailure({ error }),
    ),
    all.on(events.fetchCreateAccountFormFailure).pipe(
      map(({ payload: { error } }) => {
        const refusal = (error as { error?: { type?: string } | null } | null)?.error;
        return events.userAccessControl({ id: CREATE_INVESTOR, actionType: refusal?.type ?? null });
      }),
    ),
    all.on(events.userAccessControl).pipe(
      map(({ payload: { id, actionType } }) => {
        if (id) void modals.close(id);
        if (actionType === 'blacklistedEmail') {
          // Those who would like to copy have the form there.
          void modals.close(DialogIds.COPY_STRATEGY_SIDEBAR);
          void modals.open(DialogIds.EMAIL_BLACKLISTED_DIALOG, BLACKLISTED, ['copy-trading', 'email-blacklisted-dialog']);
        }
        return events.userAccessControlSuccess();
      }),
    ),
    request(
      events.createInvestorAccountViaRegApi,
      ({ data }) => accounts$.pipe(switchMap((accounts) => accounts.registerInvestorAccountViaRegApi(data as FormAnswers))),
      ({ data: createInvestorResponse }, { createInvestorAccountTriggeredFromHeader }) => {
        toasts.openSuccessToaster('socialTrading.investorAccountCreated');
        googleTagManagerService.sendSTEvent(TagManagerEvent.CREATE_INVESTOR_SUCCESS);
        void modals.close(DialogIds.CREATE_INVESSTOR_SIDEBAR);
        return events.registrationCreateInvestorAccountSuccess({
          createInvestorResponse,
          createInvestorAccountTriggeredFromHeader,
        });
      },
      (error) => {
        googleTagManagerService.sendSTEvent(TagManagerEvent.CREATE_INVESTOR_ERROR);
        return events.createInvestorAccountViaRegApiFailure({ error });
      },
      (send) => exhaustMap(send),
    ),
    request(
      events.registrationCreateInvestorAccountSuccess,
      () => client.reloadStream().pipe(last(null, null)),
      setInvestorTradingAccountId,
      setInvestorTradingAccountId,
    ),
  ];
}
