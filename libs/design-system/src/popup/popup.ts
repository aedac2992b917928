import { CdkConnectedOverlay, CdkOverlayOrigin } from '@angular/cdk/overlay';
import { Component, computed, input, model } from '@angular/core';
import { FocusScopeDirective } from '../focus-scope';
import { OVERLAY_OPTIONS, POPUP_CONNECTED_POSITIONS, PopupPosition } from './popup-placements';

/** A small card beside an anchor. A click anywhere else closes it. */
@Component({
  selector: 'wv-ion-popup',
  imports: [CdkConnectedOverlay, FocusScopeDirective],
  template: `
    <ng-template
      cdkConnectedOverlay
      [cdkConnectedOverlayBackdropClass]="settings.backdropClass"
      [cdkConnectedOverlayHasBackdrop]="settings.hasBackdrop"
      [cdkConnectedOverlayOpen]="isOpen()"
      [cdkConnectedOverlayOrigin]="overlayOrigin()"
      [cdkConnectedOverlayPanelClass]="panelClasses()"
      [cdkConnectedOverlayPositions]="placements()"
      [cdkConnectedOverlayPush]="settings.overlayPush"
      [cdkConnectedOverlayViewportMargin]="settings.viewportMargin"
      (backdropClick)="isOpen.set(false)"
      (detach)="isOpen.set(false)"
      (overlayKeydown)="keepEscape($event)"
    >
      <div wvIonFocusScope><ng-content /></div>
    </ng-template>
  `,
})
export class PopupComponent {
  readonly isOpen = model.required<boolean>();
  readonly overlayOrigin = input.required<CdkOverlayOrigin>();
  readonly position = input<PopupPosition>(OVERLAY_OPTIONS.position);
  readonly classes = input<string[]>([]);
  protected readonly settings = OVERLAY_OPTIONS;
  protected readonly placements = computed(() => [POPUP_CONNECTED_POSITIONS[this.position()]]);
  protected readonly panelClasses = computed(() => [OVERLAY_OPTIONS.panelClass, ...this.classes()]);

  /** One Escape closes one layer: the mobile UI kit would also close the dialog behind. */
  protected keepEscape(event: KeyboardEvent): void {
    if (event.key === 'Escape') event.stopPropagation();
  }
}
