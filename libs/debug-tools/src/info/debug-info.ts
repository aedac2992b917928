import { Component, Injector, computed, inject, resource, runInInjectionContext } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { getNativePlugin, isPhoneShell } from '@wv/core/util';
import { BadgeComponent } from '@wv/design-system/badge';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { ModalCloseButtonComponent, ModalContentDirective, ModalHeaderDirective } from '@wv/design-system/modal';
import { ToggleComponent } from '@wv/design-system/toggle';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';
import { BugReportService } from '../reports/bug-report.service';
import { readApplications, readBuiltInFlags } from './applications';
import { LiveUpdateInfoComponent } from './live-update-info';
import { readLiveUpdates } from './live-updates';

interface NativeApp {
  getInfo(): Promise<{ version: string }>;
}

/**
 * Which build, environment and flags a device runs. Testers can switch flags on it by hand. Its texts are the same in every
 * language.
 */
@Component({
  selector: 'app-debug-info',
  imports: [
    BadgeComponent,
    ButtonComponent,
    FormsModule,
    IconComponent,
    LiveUpdateInfoComponent,
    ModalCloseButtonComponent,
    ModalContentDirective,
    ModalHeaderDirective,
    ToggleComponent,
  ],
  templateUrl: './debug-info.html',
  styleUrl: './debug-info.css',
  host: { class: 'wv-ion-modal', lang: 'en' },
})
export class DebugInfoComponent {
  private readonly flags = inject(FeatureFlagsService);
  private readonly dialogs = inject(DialogService);
  private readonly reports = inject(BugReportService);
  private readonly injector = inject(Injector);

  protected readonly environment = environment;
  protected readonly isPhone = isPhoneShell();
  protected readonly native = resource({ loader: async () => getNativePlugin<NativeApp>('App')?.getInfo() });
  protected readonly applications = resource({ loader: readApplications });
  protected readonly updates = resource({ loader: async () => readLiveUpdates() });
  protected readonly updated = this.flags.getFlagValue(
    HostFeatureFlag.EnabledMfesForLiveUpdates,
    environment.featureFlags.enabledMfesForLiveUpdates,
  );

  protected readonly remote = computed(() => {
    const overrides = this.flags.overrides();
    return Object.entries(this.flags.allFlags()).map(([key, value]) => {
      const isOverridden = Object.hasOwn(overrides, key);
      return { key, isOverridden, isBoolean: typeof value === 'boolean', value: isOverridden ? overrides[key] : value };
    });
  });
  protected readonly hasOverrides = computed(() => Object.keys(this.flags.overrides()).length > 0);

  private readonly defaults = resource({ loader: () => runInInjectionContext(this.injector, readBuiltInFlags) });
  /** The flag service's own values win, so the others are not shown beside them. */
  protected readonly builtIn = computed(() => {
    const remote = this.flags.allFlags();
    return (this.defaults.value() ?? []).map(({ title, flags }) => {
      const rows = Object.entries(flags).filter(([key]) => !Object.hasOwn(remote, key));
      return { title, rows: rows.sort(([one], [other]) => one.localeCompare(other)) };
    });
  });

  protected readonly write = (value: unknown) => JSON.stringify(value);

  protected update(flag: string, value: boolean): void {
    this.flags.updateNonProdEnvFlag(flag, value);
  }

  protected reset(): void {
    void this.flags.resetNonProdFeatureFlags();
  }

  /** Closes this page first, since it would be in the picture. */
  protected async report(): Promise<void> {
    await this.dialogs.close();
    await this.reports.openModal();
  }
}
