import { Component, ViewEncapsulation, computed, effect, inject, input, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { escapeMarkup } from '@wv/core/util';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { ModalActionsDirective, ModalContentDirective, ModalHeaderDirective } from '@wv/design-system/modal';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { ToggleComponent } from '@wv/design-system/toggle';
import { PwaInfoStore, websiteAddress } from '@wv/domains/shared/data-access';
import { ALL_COOKIES, CATEGORIES, CookieModalStep, type CookieSettings, TABS } from './cookie-settings';

/** First a short notice; on request, a switch for each kind of cookie. */
@Component({
  selector: 'wv-cookie-modal',
  imports: [
    ButtonComponent,
    IconComponent,
    ModalActionsDirective,
    ModalContentDirective,
    ModalHeaderDirective,
    ReactiveFormsModule,
    TabButtonComponent,
    ToggleComponent,
    TranslocoPipe,
  ],
  templateUrl: './cookie-modal.html',
  styleUrl: './cookie-modal.css',
  encapsulation: ViewEncapsulation.None,
  host: { class: 'wv-ion-modal' },
})
export class CookieModalComponent {
  readonly cookieSettings = input<CookieSettings>();

  protected readonly steps = CookieModalStep;
  protected readonly categories = CATEGORIES;
  protected readonly tabs = TABS;
  protected readonly step = signal<CookieModalStep>(CookieModalStep.Main);
  protected readonly activeTab = signal(0);
  protected readonly form = inject(NonNullableFormBuilder).group({
    functional: [{ value: true, disabled: true }],
    analytical: [false],
    promotional: [false],
    preferences: [false],
  });
  /** As it may stand in the text's markup. */
  protected readonly policy = computed(() => {
    const address = websiteAddress(this.site(), this.language(), '/cookie-policy');
    return address ? escapeMarkup(address) : '#';
  });

  private readonly dialogs = inject(DialogService);
  private readonly site = inject(PwaInfoStore).websiteBaseUrl;
  private readonly language = inject(TranslocoService).activeLang;

  constructor() {
    effect(() => this.form.patchValue({ ...this.cookieSettings(), functional: true }));
  }

  protected acceptAll(): void {
    void this.dialogs.close(ALL_COOKIES);
  }

  protected save(): void {
    void this.dialogs.close(this.form.getRawValue());
  }
}
