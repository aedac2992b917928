import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { ModalHeaderDirective } from '@wv/design-system/modal';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { BugReportImageUploadService } from './image-upload.service';
import { PictureEditorComponent } from './picture-editor';
import { canTakeScreenshot, takeScreenshot } from './take-screenshot';

/** A tester chooses a picture, marks the fault in it, and goes on to the report. Its texts are the same in every language. */
@Component({
  selector: 'app-bird-eats-bug-uploader',
  imports: [ButtonComponent, IconComponent, ModalHeaderDirective, PictureEditorComponent],
  templateUrl: './uploader.html',
  styleUrl: './uploader.css',
  host: { class: 'wv-ion-modal', lang: 'en' },
})
export class UploaderComponent {
  private readonly dialogs = inject(DialogService);
  private readonly pictures = inject(BugReportImageUploadService);
  private readonly toasts = inject(NotificationController);
  private readonly logger = inject(Logger);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly editor = viewChild.required(PictureEditorComponent);

  protected readonly isScreenshotAvailable = canTakeScreenshot();
  protected readonly hasPicture = signal(false);
  protected readonly isDrawing = signal(true);
  protected readonly isSubmitting = signal(false);

  protected close(isReportWanted = false): void {
    void this.dialogs.close(isReportWanted);
  }

  protected async choose({ files }: HTMLInputElement): Promise<void> {
    const file = files?.[0];
    if (file) await this.load(() => createImageBitmap(file));
  }

  protected async takeScreenshot(): Promise<void> {
    const dialog = this.host.closest<HTMLElement>('ion-modal');
    // It would be in the picture.
    dialog?.style.setProperty('visibility', 'hidden');
    await this.load(takeScreenshot);
    dialog?.style.removeProperty('visibility');
  }

  /** Without a picture, the report begins at once. */
  protected async upload(): Promise<void> {
    if (this.isSubmitting()) return;
    this.isSubmitting.set(true);
    try {
      if (this.hasPicture()) await this.pictures.uploadImage(this.editor().render());
      this.close(true);
    } catch (error) {
      this.logger.warn('[CORE][BugReports] uploading a picture', error);
      this.toasts.error({ content: 'Failed to upload image' });
    }
    this.isSubmitting.set(false);
  }

  private async load(bring: () => Promise<ImageBitmap>): Promise<void> {
    try {
      this.editor().load(await bring());
      this.hasPicture.set(true);
    } catch (error) {
      // A tester who has shared nothing wants no picture.
      if ((error as Error).name !== 'NotAllowedError') this.toasts.error({ content: 'No picture could be read' });
    }
  }
}
