import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { APP_NAME } from '@wv/core/config';
import { UserStore } from '@wv/domains/shared/user';

/** The first page of a feature application that has no content of its own yet: what it is for, and for which account. */
@Component({
  selector: 'app-feature-start',
  imports: [TranslocoPipe],
  template: `
    <h1>{{ name + '.title' | transloco }}</h1>
    <p>{{ name + '.lead' | transloco }}</p>
    @if (user.currentAccount(); as account) {
      <p>
        {{ 'feature_start_account' | transloco }} <strong>{{ account.tradingAccountId }}</strong>
      </p>
    }
  `,
  styleUrl: './feature-start.page.css',
})
export class FeatureStartPage {
  /** The application's texts begin with it. */
  protected readonly name = inject(APP_NAME);
  protected readonly user = inject(UserStore);
}
