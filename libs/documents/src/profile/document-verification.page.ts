import { Component, DestroyRef, computed, inject, input } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { PANEL_PARTS, SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { DocumentStepComponent } from '../verification/document-step';
import { DocumentExamplesComponent } from './document-examples';
import { type DocumentPageData, instructionFor } from './document-kinds';

/** Takes a new document of one kind from a client who is verified already. */
@Component({
  selector: 'app-document-verification',
  imports: [...PANEL_PARTS, ButtonComponent, DocumentExamplesComponent, DocumentStepComponent, TranslocoPipe],
  template: `
    <ion-header><wv-sidebar-header [title]="pageData().title | transloco" /></ion-header>
    <ion-content>
      <app-document-step #step [type]="pageData().type" [hasButton]="false" (submitted)="stack.pop()">
        @for (line of instruction(); track line) {
          <p>{{ line | transloco }}</p>
        }
        <app-document-examples [types]="pageData().examples" />
      </app-document-step>
      <div class="main-action">
        <button
          wvIonButton
          type="button"
          size="56"
          [disabled]="!step.isReady()"
          [loading]="step.isSubmitting()"
          (click)="step.submit()"
        >
          {{ 'doc_validation_SubmitDocument' | transloco }}
        </button>
      </div>
    </ion-content>
  `,
  styles: `
    p {
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
  `,
})
export class DocumentVerificationComponent {
  readonly pageData = input.required<DocumentPageData>();
  private readonly brand = inject(UserStore).brandName;
  protected readonly stack = inject(IonNav);

  protected readonly instruction = computed(() => instructionFor(this.pageData(), this.brand()));

  constructor() {
    inject(DestroyRef).onDestroy(inject(SidebarService).noteForReload(PANEL_PATHS.documents));
  }
}
