import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { SocialTradingStatus } from '@wv/domains/shared/config';
import { UserStore } from '@wv/domains/shared/user';

/** Tells those who close positions of a copy by hand that the copy itself goes on. */
@Component({
  selector: 'app-copy-note',
  imports: [TranslocoPipe],
  template: `
    @if (isCopied()) {
      <p>{{ 'positions_copy_goes_on' | transloco }}</p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class CopyNoteComponent {
  private readonly account = inject(UserStore).currentAccount;
  protected readonly isCopied = computed(() => this.account()?.socialTradingStatus === SocialTradingStatus.Investor);
}
