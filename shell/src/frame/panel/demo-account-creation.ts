import { HttpErrorResponse } from '@angular/common/http';
import { Component, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { ButtonComponent } from '@wv/design-system/button';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { ErrorStateComponent } from '@wv/domains/shared/ui';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { SidebarHeaderComponent, SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import {
  DynamicFormComponent,
  type ExternalFieldError,
  type FormAnswers,
  type FormDescription,
  FormType,
  formDescriptionSchema,
  toExternalErrors,
} from '@wv/dynamic-forms';
import { firstValueFrom } from 'rxjs';
import * as z from 'zod/mini';
import { RefusalComponent } from '../../log-in/refusal';

/** Why there is no new account, by the gateway's type of refusal. */
const REFUSALS = new Map([['containsMaxLimitOfDemoAccount', 'additional_accounts_max_demo_acc']]);

/** Opens an account with practice money. */
@Component({
  selector: 'app-demo-account-creation',
  imports: [
    ButtonComponent,
    DynamicFormComponent,
    ErrorStateComponent,
    IonContent,
    IonHeader,
    RefusalComponent,
    SidebarHeaderComponent,
    SkeletonComponent,
    TranslocoPipe,
  ],
  template: `
    <ion-header class="left-m-title"><wv-sidebar-header [title]="'first_account_open' | transloco" /></ion-header>
    <ion-content>
      @if (form(); as description) {
        <wv-dynamic-form
          [formData]="description"
          [formType]="formType"
          [externalErrors]="fieldErrors()"
          [isFormSubmitting]="isBusy()"
          (formSubmitted)="open($event)"
        />
        <app-refusal [text]="refusal()" />
        @if (view()?.activeSection()) {
          <button wvIonButton type="button" size="32" buttonHierarchy="linkColor" (click)="goBack()">
            {{ 'sidebar_back' | transloco }}
          </button>
        }
      } @else if (refusal(); as text) {
        <wv-error-state [message]="text | transloco" (refresh)="load()" />
      } @else {
        @for (field of [1, 2, 3]; track field) {
          <wv-ion-skeleton />
        }
      }
    </ion-content>
  `,
  styles: `
    ion-content {
      --padding-start: 16px;
      --padding-end: 16px;
      --padding-top: 8px;
      --padding-bottom: 24px;
    }
    wv-ion-skeleton {
      block-size: 48px;
      margin-block-end: 16px;
      --skeleton-border-radius: var(--radius-lg);
    }
  `,
})
export class DemoAccountCreationComponent {
  protected readonly form = signal<FormDescription | undefined>(undefined);
  protected readonly fieldErrors = signal<ExternalFieldError[]>([]);
  protected readonly refusal = signal<string | undefined>(undefined);
  protected readonly isBusy = signal(false);
  protected readonly formType = FormType.CreateNewAccount;
  protected readonly view = viewChild(DynamicFormComponent);
  private readonly gateway = inject(Gateway);
  private readonly user = inject(UserStore);
  private readonly sidebar = inject(SidebarService);
  private readonly notices = inject(NotificationController);
  private readonly texts = inject(TranslocoService);

  constructor() {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.refusal.set(undefined);
    const options = { tag: '[ACCOUNTS] loading the form of a demo account', bare: true };
    try {
      this.form.set(await firstValueFrom(this.gateway.get(API.registration.demoAccountForm, formDescriptionSchema, options)));
    } catch (error) {
      this.refuse(error);
    }
  }

  protected goBack(): void {
    this.view()?.activeSection.update((page) => page - 1);
  }

  protected async open(body: FormAnswers): Promise<void> {
    this.isBusy.set(true);
    this.refusal.set(undefined);
    const options = { tag: '[ACCOUNTS] opening a demo account', body };
    try {
      await firstValueFrom(this.gateway.post(API.registration.submitDemoAccountForm, z.unknown(), options));
      this.user.notifyAccountCreated();
      this.notices.success({ content: this.texts.translate('additional_accounts_demo_account_ready') });
      await this.sidebar.close();
    } catch (error) {
      this.refuse(error);
    }
    this.isBusy.set(false);
  }

  private refuse(error: unknown): void {
    const { type, reason } = (error instanceof HttpErrorResponse && error.error) || {};
    const errors = toExternalErrors(reason);
    this.fieldErrors.set(errors);
    if (!errors.length) this.refusal.set(REFUSALS.get(type) ?? 'additional_accounts_somethingWentWrong');
  }
}
