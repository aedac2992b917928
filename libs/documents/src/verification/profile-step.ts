import { Component, effect, inject, signal, untracked, viewChild } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { ProfileCompleteFormApiService } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen, FormStepsHeaderComponent } from '@wv/account-forms';
import { PANEL_PATHS } from '@wv/core/config';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';
import { type DynamicFormComponent, FormType } from '@wv/dynamic-forms';
import { EMPTY, type Observable, debounceTime, filter, firstValueFrom, switchMap, tap } from 'rxjs';

/** In ms: after that, what a client has typed is kept. */
const PAUSE = 500;

/** Asks for what is still missing from the client's profile: the broker needs it before any documents. */
@Component({
  selector: 'app-profile-step',
  imports: [DynamicFormScreenTemplate, FormStepsHeaderComponent],
  template: `
    <app-dynamic-form-screen [screen]="screen">
      <app-form-steps-header ngProjectAs="ion-header" [form]="page()?.form()" />
    </app-dynamic-form-screen>
  `,
  host: { '[attr.data-sent]': "isStored() ? '' : null" },
})
export class ProfileStepComponent {
  private readonly api = inject(ProfileCompleteFormApiService);
  private readonly user = inject(UserStore);
  private readonly profile = inject(ExtendedProfileStore);
  private readonly router = inject(Router);
  private readonly sidebar = inject(SidebarService);
  protected readonly page = viewChild(DynamicFormScreenTemplate);
  /** The gateway has all that the client has typed so far. */
  protected readonly isStored = signal(false);

  protected readonly screen: FormScreen = {
    formType: FormType.ProfileCompletion,
    skeleton: 'large',
    isRecord: true,
    api: this.api,
    load: () => this.api.getProfileCompleteForm(),
    submit: (answers) => this.api.submitProfileCompleteForm(answers),
    success: 'verification_profile_saved',
    saved: () => {
      this.user.reload();
      this.profile.reload();
    },
    leave: () => this.goOn(),
    failure: 'verification_profile_failed',
  };

  constructor() {
    // Clients who were interrupted get back what they had filled in.
    effect(() => {
      const form = this.page()?.form();
      if (form?.activeSection()) untracked(() => this.keep(form).subscribe());
    });
    effect((onCleanup) => {
      const form = this.page()?.form();
      if (!form) return;
      const pauses = form.form.valueChanges.pipe(
        tap(() => this.isStored.set(false)),
        debounceTime(PAUSE),
      );
      const keeping = pauses.pipe(switchMap(() => this.keep(form))).subscribe();
      onCleanup(() => keeping.unsubscribe());
    });
  }

  /** A real account takes no documents: clients who came for one go on with it. For all others, the page goes on by itself. */
  private async goOn(): Promise<void> {
    const { navigationSource, layer = 0 } = history.state ?? {};
    if (navigationSource !== PANEL_PATHS.createRealAccount) return;
    const arrival = firstValueFrom(this.router.events.pipe(filter((event) => event instanceof NavigationEnd)));
    history.go(-layer - 1); // each step of the form has an entry of its own
    await arrival;
    await this.sidebar.open(navigationSource, { type: 'card' });
  }

  /** Once the answers are being sent, there is nothing left to keep. */
  private keep(form: DynamicFormComponent): Observable<unknown> {
    if (this.page()?.isBusy()) return EMPTY;
    const answers = form.readAnswers();
    // The client may have gone on typing meanwhile.
    const isAll = () => JSON.stringify(answers) === JSON.stringify(form.readAnswers());
    return this.api.storeProfileCompleteForm(answers).pipe(tap(() => this.isStored.set(isAll())));
  }
}
