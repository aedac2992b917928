import { NgTemplateOutlet } from '@angular/common';
import { Component, ElementRef, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonNav } from '@ionic/angular/ion-nav';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';
import { HardwareBackBtnService, MenuCloseDirective, UnsentService, takeStepsBack } from '@wv/domains/shared/ui-features/sidebar';
import { type DynamicFormComponent, ElementType } from '@wv/dynamic-forms';

/** The head of a page with a form of several pages: the way back through them, how far the client has come, and the cross. */
@Component({
  selector: 'app-form-steps-header',
  imports: [
    ButtonComponent,
    IconComponent,
    IonButtons,
    IonHeader,
    IonToolbar,
    MenuCloseDirective,
    NgTemplateOutlet,
    ProgressBarComponent,
    TranslocoPipe,
  ],
  providers: [HardwareBackBtnService],
  template: `
    @if (isInPanel) {
      <ion-header role="none">
        <ion-toolbar>
          <ion-buttons slot="start"><ng-container [ngTemplateOutlet]="back" /></ion-buttons>
          <ng-container [ngTemplateOutlet]="progress" />
          <ion-buttons slot="end">
            <button wvMenuClose wvIonButton type="button" size="24" buttonHierarchy="fullWidthIcon">
              <wv-ion-icon slot="icon-only" name="x-close" />{{ 'sidebar_close' | transloco }}
            </button>
          </ion-buttons>
        </ion-toolbar>
      </ion-header>
    } @else {
      <ng-container [ngTemplateOutlet]="back" />
      <ng-container [ngTemplateOutlet]="progress" />
    }
    <ng-template #back>
      @if (hasPageBefore() || step() > 1) {
        <button wvIonButton data-steps type="button" size="24" buttonHierarchy="fullWidthIcon" (click)="goBack()">
          <wv-ion-icon slot="icon-only" name="arrow-left" />{{ 'sidebar_back' | transloco }}
        </button>
      }
    </ng-template>
    <ng-template #progress>
      @if (steps() > 1) {
        @let count = { step: step(), steps: steps(), title: title() };
        <div class="progress">
          <!-- The title itself is in the page. -->
          <span aria-hidden="true">{{ 'form_step' | transloco: count }}</span>
          <wv-ion-progress-bar
            [progress]="percentage()"
            [label]="(title() ? 'form_step_titled' : 'form_step') | transloco: count"
          />
        </div>
      }
    </ng-template>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-block-size: 48px;
    }
    ion-header {
      flex: 1;
    }
    ion-toolbar {
      --background: transparent;
    }
    :host ion-toolbar {
      --padding-start: 11px;
      --padding-end: 11px;
    }
    ion-buttons {
      min-inline-size: 24px;
      margin: 0;
    }
    .progress {
      --progress-bar-height: 4px;
      --progress-bar-color: var(--text-brand);
      flex: 1;
      min-inline-size: 0;
      margin-inline: var(--spacing-lg);
    }
    span {
      display: block;
      margin-block-end: var(--spacing-sm);
      overflow: hidden;
      color: var(--text-500);
      font: 400 var(--type-xs);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    /* The arrow has 5 px of its own on either side. */
    :host > button {
      margin-inline-start: -5px;
    }
    :host > .progress {
      margin-inline-end: 0;
    }
    :host > .progress:first-child {
      margin-inline-start: 0;
    }
  `,
})
export class FormStepsHeaderComponent {
  /** Nothing while it is on its way. */
  readonly form = input<DynamicFormComponent>();
  /** Whether there is a way back from the first page of the form. */
  readonly hasPageBefore = input(false, { transform: booleanAttribute });
  /** The client wants to leave the first page of the form backwards. */
  readonly left = output();

  protected readonly isInPanel = !!inject(IonNav, { optional: true });
  protected readonly step = computed(() => (this.form()?.activeSection() ?? 0) + 1);
  private readonly pages = computed(() => this.form()?.formData().sections[0]?.pages ?? []);
  protected readonly steps = computed(() => this.pages().length);
  /** In percent. The last page still has to be sent. */
  protected readonly percentage = computed(
    () => ((this.step() < this.steps() ? this.step() : 0.9 * this.step()) / this.steps()) * 100,
  );
  protected readonly title = computed(() => {
    const elements = this.pages()[this.step() - 1]?.rows.flatMap((row) => row.elements) ?? [];
    return elements.find(({ type }) => type === ElementType.Heading)?.text ?? '';
  });

  private readonly unsent = inject(UnsentService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    takeStepsBack(
      () => this.step() - 1,
      () => this.goBack(),
    );
  }

  protected async goBack(): Promise<void> {
    if (this.step() > 1) this.form()?.activeSection.update((page) => page - 1);
    else if (await this.unsent.mayLeave(this.host.closest('.ion-page') ?? document)) this.left.emit();
  }
}
