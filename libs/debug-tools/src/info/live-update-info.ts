import { Component, computed, input } from '@angular/core';
import type { Versions } from '@wv/core/containers';
import { IconComponent } from '@wv/design-system/icon';
import type { LiveUpdateStatus } from './live-updates';

/** One application in the list of live updates; a press shows its details. */
@Component({
  selector: 'app-live-update-info',
  imports: [IconComponent],
  template: `
    <details>
      <summary>
        @if (sign(); as sign) {
          <wv-ion-icon [class]="sign.state" [name]="sign.icon" [size]="16" [attr.aria-label]="sign.state" />
        }
        <b>{{ name() }}</b>
        <span class="num">{{ versions().version }} - {{ versions().revision }}</span>
      </summary>
      @if (status(); as status) {
        <p>App ID: {{ status.appId }}</p>
        @if (status.error; as error) {
          <p>Error: {{ error.message }}</p>
          <p>Failed step: {{ error.step }}</p>
        }
      }
    </details>
  `,
  styleUrl: './live-update-info.css',
})
export class LiveUpdateInfoComponent {
  readonly name = input.required<string>();
  readonly versions = input.required<Versions>();
  readonly status = input<LiveUpdateStatus>();
  readonly isEnabled = input.required<boolean>();

  protected readonly sign = computed(() => {
    const status = this.status();
    if (!this.isEnabled() || !status) return undefined;
    if (status.syncStatus === 'pending') return { state: 'pending', icon: 'refresh-cw' };
    if (status.error) return { state: 'failed', icon: 'x-close' };
    return status.hasUpdates ? { state: 'waiting', icon: 'arrow-down' } : { state: 'up to date', icon: 'check' };
  });
}
