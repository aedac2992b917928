import { Component, computed, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';

/** How far an upload is, with a way to stop it. Empty while none runs. */
@Component({
  selector: 'wv-upload-progress',
  imports: [ButtonComponent, ProgressBarComponent, TranslocoPipe],
  template: `
    @if (share() !== null) {
      <wv-ion-progress-bar [label]="'file_upload_progress' | transloco" [progress]="percent()" />
      <span class="num">{{ percent() }}%</span>
      <button wvIonButton type="button" size="24" buttonHierarchy="linkGray" (click)="cancelled.emit()">
        {{ 'file_upload_cancel' | transloco }}
      </button>
    }
  `,
  styleUrl: './upload-progress.css',
  host: { '[hidden]': 'share() === null' },
})
export class UploadProgressComponent {
  /** From 0 to 1; null while nothing is on its way. */
  readonly share = input.required<number | null>();
  /** The caller empties the control whose file is on its way. */
  readonly cancelled = output();
  protected readonly percent = computed(() => Math.floor(100 * (this.share() ?? 0)));
}
