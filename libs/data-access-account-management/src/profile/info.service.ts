import { Service, effect, inject, untracked } from '@angular/core';
import { PwaInfoStore } from '@wv/domains/shared/data-access';
import { UserStore } from '@wv/domains/shared/user';

/** How to reach the brand's people. Each screen that names them provides its own. */
@Service({ autoProvided: false })
export class InfoService {
  private readonly brand = inject(PwaInfoStore);
  private readonly language = inject(UserStore).preferredLanguage;

  constructor() {
    // Data loaded before log-in has no addresses in it, and may still be on its way.
    const asking = effect(() => {
      if (this.brand.isLoading()) return;
      asking.destroy();
      if (!untracked(this.brand.email).length) untracked(() => this.brand.loadData({ reload: true, isAuthenticated: true }));
    });
  }

  /** The support address for the client's language, else the one for all; empty while the brand has named none. */
  getSupportEmail(): string {
    const entries = this.brand.email().filter(({ type }) => type === 'support');
    const entry =
      entries.find(({ language }) => language === this.language()) ??
      entries.find(({ language, default: isDefault }) => language === null && isDefault);
    return entry?.email ?? '';
  }
}
