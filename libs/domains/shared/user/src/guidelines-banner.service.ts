import { Service, computed, inject } from '@angular/core';
import { injectAuthService } from '@wv/tokens/auth';
import { UserStore } from './user.store';
import { Segment, ValidationStatus } from './validation';

export interface GuidelinesBannerEntry {
  /** The button's text, like the others a key. */
  buttonDsc: string;
  /** The progress in percent. */
  pct: number;
  title: string;
  description: string;
}

export const SHARED_BANNER_INFO: Readonly<Record<ValidationStatus, GuidelinesBannerEntry>> = {
  NotStarted: {
    buttonDsc: 'onboarding_guidelines_complete',
    pct: 25,
    title: 'onboarding_guidelines_finishSettingUp',
    description: 'onboarding_guidelines_completeAllSteps',
  },
  Started: {
    buttonDsc: 'onboarding_guidelines_checkStatus',
    pct: 75,
    title: 'doc_validation_YourDocumentsAreUnderReview',
    description: 'doc_validation_clickCheckStatus',
  },
  WaitingForClarification: {
    buttonDsc: 'doc_validation_uploadDocuments',
    pct: 75,
    title: 'onboarding_guidelines_yourDocumentsNeed',
    description: 'onboarding_guidelines_weHaveShared',
  },
  Validated: {
    buttonDsc: 'navigation_deposit',
    pct: 90,
    title: 'bonus_your_acct_is_verified',
    description: 'doc_validation_makeDepositToStart',
  },
  Rejected: { buttonDsc: '', pct: 0, title: '', description: '' },
};

/** Leads a client from registration to the first deposit: whether the banner shows, and with which texts. */
@Service()
export class GuidelinesBannerService {
  private readonly isAuthenticated = injectAuthService().isAuthenticated;
  private readonly user = inject(UserStore);

  readonly isGuidelinesVisible = computed(() => {
    const status = this.user.validationState()?.status;
    const isDone = status === ValidationStatus.Validated && this.user.hasDeposits();
    return this.isAuthenticated() && status !== ValidationStatus.Rejected && !isDone;
  });

  /** @param isBySegment Chooses the texts by the client's segments, also when there are none. */
  buildBanner(isBySegment: boolean, segments: readonly string[]): Readonly<Record<ValidationStatus, GuidelinesBannerEntry>> {
    if (!isBySegment && !segments.length) return SHARED_BANNER_INFO;
    const { NotStarted, Validated } = SHARED_BANNER_INFO;
    return segments.includes(Segment.LowSpreads)
      ? { ...SHARED_BANNER_INFO, NotStarted: { ...NotStarted, description: 'onboarding_guidelines_UL_completeYourProfile' } }
      : {
          ...SHARED_BANNER_INFO,
          NotStarted: {
            ...NotStarted,
            title: 'onboarding_guidelines_finishSettingUpYourAccount',
            description: 'onboarding_guidelines_completeAllStepsToUnlock',
          },
          Validated: { ...Validated, description: 'onboarding_guidelines_makeADeposit' },
        };
  }
}
