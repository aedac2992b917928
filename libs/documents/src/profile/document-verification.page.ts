import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonNav } from '@ionic/angular/ion-nav';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { Brand } from '@wv/domains/shared/config';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { DocumentStepComponent } from '../verification/document-step';
import type { DocumentPageData } from './document-kinds';

/** Takes a new document of one kind from a client who is verified already. */
@Component({
  selector: 'app-document-verification',
  imports: [DocumentStepComponent, IonContent, IonHeader, SidebarHeaderComponent, TranslocoPipe],
  template: `
    <ion-header><wv-sidebar-header [title]="pageData().title | transloco" /></ion-header>
    <ion-content>
      @for (line of instruction(); track line) {
        <p>{{ line | transloco }}</p>
      }
      <app-document-step [type]="pageData().type" (submitted)="leave()" />
    </ion-content>
  `,
  styles: `
    p {
      margin-block-end: var(--spacing-md);
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
    app-document-step {
      margin-block-start: var(--spacing-xl);
    }
  `,
})
export class DocumentVerificationComponent {
  readonly pageData = input.required<DocumentPageData>();
  private readonly brand = inject(UserStore).brandName;
  private readonly stack = inject(IonNav);
  private readonly toasts = inject(NotificationController);
  private readonly texts = inject(TranslocoService);

  protected readonly instruction = computed(() => {
    const { instruction } = this.pageData();
    return instruction[(this.brand() || Brand.WV) as Brand] ?? instruction[Brand.WV];
  });

  protected leave(): void {
    this.toasts.success({ content: this.texts.translate(this.pageData().successMessage) });
    void this.stack.pop();
  }
}
