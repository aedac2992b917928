import { Component, computed, inject, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ErrorType, InfoService, injectForm } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { getAssetsPath } from '@wv/core/util';
import { MotionAnimationComponent } from '@wv/design-system/motion-animation';
import { refusalTypeOf } from '@wv/domains/shared/data-access';
import { PANEL_PARTS, SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { ProfileVerificationNavigationService } from '@wv/documents';
import { FormType } from '@wv/dynamic-forms';
import { swapFreeTexts } from './swap-free-texts';

const NOT_VALIDATED: readonly string[] = [ErrorType.CustomerIsNotValidated, ErrorType.ProfileValidationUnderProgress];

const isUnderReview = (error: unknown) => refusalTypeOf(error) === ErrorType.ProfileIslamicConversionUnderProgress;

/** Asks for accounts without swaps, or says that the request is being looked at. */
@Component({
  selector: 'app-islamic-account',
  imports: [...PANEL_PARTS, DynamicFormScreenTemplate, MotionAnimationComponent, TranslocoPipe],
  providers: [InfoService],
  template: `
    @if (isUnderReview()) {
      <ion-header><wv-sidebar-header [title]="words().name | transloco" /></ion-header>
      <ion-content>
        <wv-motion-animation [params]="drawing" />
        <p role="status">{{ 'islamic_acc_yourRequestIs' | transloco }}</p>
        <p>{{ words().received | transloco }}</p>
      </ion-content>
    } @else {
      <app-dynamic-form-screen [screen]="screen" />
    }
  `,
  styleUrl: './islamic-account.page.css',
})
export class IslamicAccountPage {
  private readonly api = injectForm('swapFree');
  private readonly info = inject(InfoService);
  private readonly brand = inject(UserStore).brandName;
  private readonly sidebar = inject(SidebarService);
  private readonly verification = inject(ProfileVerificationNavigationService);

  protected readonly isUnderReview = signal(false);
  protected readonly words = computed(() => swapFreeTexts(this.brand()));
  protected readonly drawing = {
    src: getAssetsPath('icons/riv/account-review-swap.riv', 'host'),
    artboard: 'Account Review Swap',
    stateMachines: 'State Machine 0',
    autoplay: true,
    autoBind: true,
  };

  protected readonly screen: FormScreen = {
    title: this.words().name,
    formType: FormType.RequestIslamicAccount,
    skeleton: 'medium',
    api: this.api,
    load: this.api.load,
    submit: this.api.submit,
    success: this.words().requested,
    leave: () => this.sidebar.close(),
    failure: 'islamic_acc_pleaseTryAgain',
    unclear: 'islamic_acc_unsure',
    failureParameters: () => ({ support_email: this.info.getSupportEmail() }),
    giveUp: (error) => isUnderReview(error) || this.sidebar.close(),
    handleError: (error) => this.explain(error),
  };

  private explain(error: unknown): boolean {
    if (isUnderReview(error)) this.isUnderReview.set(true);
    else if (NOT_VALIDATED.includes(refusalTypeOf(error))) void this.leadToVerification();
    else return false;
    return true;
  }

  private async leadToVerification(): Promise<void> {
    await this.sidebar.close();
    await this.verification.askToVerify();
  }
}
