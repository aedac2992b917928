import { Component, type ElementRef, computed, inject, linkedSignal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { SpinnerComponent } from '@wv/design-system/spinner';
import { exhaustMap } from 'rxjs';
import { NavigationModalService } from '../modals/navigation-modal.service';
import { injectPermissionError } from '../modals/permission-error';
import { Camera, CameraFacingModeEnum } from './camera';
import { CameraPhotoPreviewComponent } from './camera-photo-preview';

const { USER, ENVIRONMENT } = CameraFacingModeEnum;

/** The camera inside the application. The modal around it ends with the photo that the client has accepted. */
@Component({
  selector: 'app-take-camera-photo',
  imports: [IconComponent, SpinnerComponent, TranslocoPipe],
  providers: [Camera],
  template: `
    <video
      #view
      autoplay
      playsinline
      [muted]="true"
      [srcObject]="camera.stream() ?? null"
      [class.mirrored]="isMirrored()"
      (playing)="isPlaying.set(true)"
    ></video>
    <div class="bar">
      @if (camera.canSwitch()) {
        <button
          type="button"
          [disabled]="!isPlaying()"
          [attr.aria-label]="'community_camera_switch' | transloco"
          (click)="switchCamera()"
        >
          <wv-ion-icon name="refresh-cw-04" />
        </button>
      }
      <button type="button" class="close" [attr.aria-label]="'community_camera_close' | transloco" (click)="navigation.close()">
        <wv-ion-icon name="x-close" />
      </button>
    </div>
    @if (isPlaying()) {
      <button type="button" class="shutter" [attr.aria-label]="'community_camera_take' | transloco" (click)="takePhoto()">
        <wv-ion-icon name="shutter" [size]="72" />
      </button>
    } @else {
      <wv-ion-spinner />
    }
  `,
  styleUrl: './camera-screen.css',
  host: { '(ionViewWillEnter)': 'camera.start()', '(ionViewWillLeave)': 'camera.stop()' },
})
export class TakeCameraPhotoComponent {
  private readonly view = viewChild.required<ElementRef<HTMLVideoElement>>('view');
  protected readonly navigation = inject(NavigationModalService);
  protected readonly camera = inject(Camera);
  protected readonly isPlaying = linkedSignal({ source: this.camera.stream, computation: () => false });
  /** As in a mirror, which is how people know themselves. */
  protected readonly isMirrored = computed(() => this.camera.facingMode() === USER);

  constructor() {
    const tellOfError = injectPermissionError();
    this.camera.failed.pipe(exhaustMap(tellOfError), takeUntilDestroyed()).subscribe(() => void this.navigation.close());
  }

  protected switchCamera(): void {
    void this.camera.start(this.isMirrored() ? ENVIRONMENT : USER);
  }

  protected async takePhoto(): Promise<void> {
    const view = this.view().nativeElement;
    const canvas = Object.assign(document.createElement('canvas'), { width: view.videoWidth, height: view.videoHeight });
    const context = canvas.getContext('2d');
    if (this.isMirrored()) context?.setTransform(-1, 0, 0, 1, canvas.width, 0);
    context?.drawImage(view, 0, 0);
    await this.navigation.pushComponent(CameraPhotoPreviewComponent, { imageUrl: canvas.toDataURL('image/jpeg') });
  }
}
