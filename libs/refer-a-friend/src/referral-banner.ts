import { Component, inject } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { BannerPictureComponent } from './banner-picture';
import { ReferAFriendStore } from './refer-a-friend.store';

/** What a friend is worth. */
@Component({
  selector: 'raf-banner',
  imports: [BannerPictureComponent, SkeletonComponent, TranslocoPipe],
  template: `
    @if (store.isLoaded()) {
      <h2>
        @if (store.reward(); as reward) {
          {{ heading[0] }}<b class="num">{{ reward }}</b
          >{{ heading[1] }}
        } @else {
          {{ 'raf_earnPerFriend' | transloco }}
        }
      </h2>
    } @else {
      <wv-ion-skeleton />
    }
    <raf-banner-picture />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-xl);
    }
    h2 {
      font: 600 var(--type-xl);
      letter-spacing: -0.01em;
      text-wrap: balance;
    }
    b {
      color: var(--text-brand);
    }
    wv-ion-skeleton {
      block-size: 32px;
    }
  `,
})
export class BannerComponent {
  protected readonly store = inject(ReferAFriendStore);
  /** The text before the reward and after it. */
  protected readonly heading = inject(TranslocoService).translate('raf_earnCashPerFriend', { rebate: '|' }).split('|');
}
