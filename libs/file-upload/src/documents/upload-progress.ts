import { Component, inject, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';
import { FileUploadApiService } from './file-upload-api.service';

/** How far the uploads are, with a way to stop them. Empty while none runs. */
@Component({
  selector: 'wv-upload-progress',
  imports: [ButtonComponent, ProgressBarComponent, TranslocoPipe],
  template: `
    @if (uploads.progress(); as progress) {
      <wv-ion-progress-bar [label]="'file_upload_progress' | transloco" [progress]="progress" />
      <span class="num">{{ progress }}%</span>
      <button wvIonButton type="button" size="24" buttonHierarchy="linkGray" (click)="cancelled.emit()">
        {{ 'file_upload_cancel' | transloco }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 12px;
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
    :host:empty {
      display: none;
    }
    wv-ion-progress-bar {
      flex: 1;
    }
  `,
})
export class UploadProgressComponent {
  /** The caller empties the control whose file is on its way. */
  readonly cancelled = output();
  protected readonly uploads = inject(FileUploadApiService);
}
