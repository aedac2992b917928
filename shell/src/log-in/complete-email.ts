import { DestroyRef, ElementRef, Injector } from '@angular/core';
import { EmailAutocompleteDirective } from '@members-area/data-access-account-management';
import { AutocompleteOverlayService } from '@wv/design-system/autocomplete';
import { GoogleTagManagerService, GtmEvents } from '@wv/domains/shared/analytics';

/** What `wvEmailAutocomplete` does, for a form that is already on the page: the log-in is too light to bring it along. */
export function completeEmailIn(form: HTMLFormElement, page: Injector): void {
  const lifetime = page.get(DestroyRef);
  if (lifetime.destroyed) return;
  const host = { provide: ElementRef, useValue: new ElementRef(form) };
  const injector = Injector.create({ parent: page, providers: [EmailAutocompleteDirective, AutocompleteOverlayService, host] });
  lifetime.onDestroy(() => injector.destroy());
  const completion = injector.get(EmailAutocompleteDirective);
  completion.emailCompleted.subscribe(() => page.get(GoogleTagManagerService).sendEvent(GtmEvents.emailDomainAutocompleteLogin));
  completion.ngOnInit();
}
