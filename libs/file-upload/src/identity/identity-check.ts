import { Component, DestroyRef, inject, output, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { settings } from '@wv/core/config';
import { failureOf } from '@wv/core/data-access';
import { ignoreFailure } from '@wv/core/util';
import { ButtonComponent } from '@wv/design-system/button';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import type { StartedCheck } from './identity-check-schemas';
import { ProviderFrameComponent } from './provider-frame';
import { ThirdPartyUploadApiService } from './third-party-upload-api.service';

/** Leads the client through the identity check of the provider that their verification names. */
@Component({
  selector: 'wv-identity-check',
  imports: [ButtonComponent, ProviderFrameComponent, TranslocoPipe],
  providers: [ThirdPartyUploadApiService],
  templateUrl: './identity-check.html',
  styleUrl: './identity-check.css',
})
export class IdentityCheckComponent {
  /** The gateway has taken note that the client is through. */
  readonly submitted = output();
  protected readonly api = inject(ThirdPartyUploadApiService);
  protected readonly codePage = settings.identityCodePage && new URL(settings.identityCodePage, location.origin).href;
  protected readonly check = signal<StartedCheck | undefined>(undefined);
  private readonly lifetime = inject(DestroyRef);
  private readonly notifications = inject(NotificationController);

  protected start(): void {
    this.api
      .startVerification()
      .pipe(ignoreFailure()) // the client has been told
      .subscribe((check) => {
        if (check.initSucceeded) this.check.set(check);
        else this.warn('doc_validation_errorOnStarting');
      });
  }

  protected submit(): void {
    if (this.api.isFormSubmitting()) return;
    this.api.submitVerification().subscribe({
      next: () => {
        if (!this.lifetime.destroyed) this.submitted.emit(); // else the client has left the page
      },
      error: (error) =>
        failureOf(error) === 'refused' ? this.warn('identity_check_not_finished') : this.notifications.genericError(),
    });
  }

  private warn(key: string): void {
    this.notifications.warning({ text: key });
  }
}
