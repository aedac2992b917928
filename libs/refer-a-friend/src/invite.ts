import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { EligibilityFlag, EligibilityStore } from '@wv/domains/shared/user';
import { InviteFacade, InviteModalType } from './invite-facade';
import { ReferAFriendStore } from './refer-a-friend.store';

/** The bar below the page: it invites friends, and leads to the wallet that they fill. */
@Component({
  selector: 'raf-invite',
  imports: [ButtonComponent, IconComponent, PanelPageDirective, TranslocoPipe],
  template: `
    <button wvIonButton type="button" size="48" [disabled]="store.phase() === 'loading'" (click)="invite()">
      {{ 'raf_inviteFriends' | transloco }}
    </button>
    @if (hasWallet()) {
      <button wvIonButton type="button" size="48" buttonHierarchy="border" [wvPanelPage]="wallet">
        <wv-ion-icon slot="icon-only" name="wallet" />{{ 'raf_myWallet' | transloco }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      gap: var(--spacing-md);
      padding: var(--spacing-lg) var(--spacing-xl) calc(var(--spacing-lg) + var(--ion-safe-area-bottom, 0px));
      border-block-start: 1px solid var(--borders-200);
    }
    button:first-child {
      flex: 1;
    }
  `,
})
export class InviteComponent {
  private readonly facade = inject(InviteFacade);
  private readonly eligibility = inject(EligibilityStore);
  protected readonly store = inject(ReferAFriendStore);
  protected readonly wallet = PANEL_PATHS.wallet;
  protected readonly hasWallet = computed(() => this.eligibility.mayUse(EligibilityFlag.MyWallet));

  protected invite(): void {
    void this.facade.openModal(InviteModalType.ShareLink);
  }
}
