import { Directive, computed, inject, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { AppDirectionality, UrlInformationService } from '@wv/core/data-access';
import { ignoreFailure, isPhoneShell } from '@wv/core/util';
import { switchMap } from 'rxjs';
import { openInAppBrowser } from './in-app-browser';

/** A link to a page of the brand's public web site. On phones it opens inside the application. */
@Directive({
  selector: 'a[wvWwwLink]',
  host: { '[attr.href]': 'address()', '[attr.target]': 'target()', '(click)': 'open($event)' },
})
export class WwwLinkDirective {
  readonly path = input.required<string>({ alias: 'wvWwwLink' });
  readonly target = input('_self');
  readonly queryParams = input<Record<string, string>>();
  readonly langHandling = input('param');
  /** The client has pressed before the address was known. */
  readonly wvWwwLinkError = output();

  private readonly site = inject(UrlInformationService);
  private readonly direction = inject(AppDirectionality);
  private readonly page = computed(() => ({
    path: this.path().replace(/^\/?/, '/'),
    options: { queryParams: this.queryParams(), langHandling: this.langHandling() },
  }));
  protected readonly address = toSignal(
    toObservable(this.page).pipe(switchMap(({ path, options }) => this.site.getWwwUrl(path, options).pipe(ignoreFailure()))),
  );

  protected open(event: Event): void {
    if (!isPhoneShell()) return;
    event.preventDefault();
    const address = this.address();
    if (address) void openInAppBrowser(address, { isLeftToRight: this.direction.value === 'ltr' });
    else this.wvWwwLinkError.emit();
  }
}
