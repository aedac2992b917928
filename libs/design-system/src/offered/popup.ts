import { Directionality } from '@angular/cdk/bidi';
import { CdkConnectedOverlay, type CdkOverlayOrigin, type ConnectedPosition } from '@angular/cdk/overlay';
import { Component, computed, inject, input, model } from '@angular/core';
import { FocusScopeDirective } from '../focus-scope';
import { OVERLAY_OPTIONS, POPUP_CONNECTED_POSITIONS, type PopupPosition } from './popup-placements';

/** A small card beside an anchor. A click anywhere else closes it. */
@Component({
  selector: 'wv-ion-popup',
  imports: [CdkConnectedOverlay, FocusScopeDirective],
  template: `
    <!-- The kit keeps the margins of both sides free at the far side, so only one of them is given. -->
    <ng-template
      cdkConnectedOverlay
      cdkConnectedOverlayUsePopover="inline"
      [cdkConnectedOverlayBackdropClass]="settings.backdropClass"
      [cdkConnectedOverlayHasBackdrop]="settings.hasBackdrop"
      [cdkConnectedOverlayOpen]="isOpen()"
      [cdkConnectedOverlayOrigin]="overlayOrigin()"
      [cdkConnectedOverlayPanelClass]="panelClasses()"
      [cdkConnectedOverlayPositions]="placements()"
      [cdkConnectedOverlayPush]="settings.overlayPush"
      [cdkConnectedOverlayViewportMargin]="{ start: settings.viewportMargin, top: settings.viewportMargin }"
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
  private readonly direction = inject(Directionality);
  protected readonly settings = OVERLAY_OPTIONS;
  /** The overlay kit mirrors start and end, but not the gap between them. */
  protected readonly placements = computed((): ConnectedPosition[] => {
    const placement: ConnectedPosition = POPUP_CONNECTED_POSITIONS[this.position()];
    const isMirrored = this.direction.valueSignal() === 'rtl' && placement.offsetX;
    return [isMirrored ? { ...placement, offsetX: -isMirrored } : placement];
  });
  protected readonly panelClasses = computed(() => [OVERLAY_OPTIONS.panelClass, ...this.classes()]);

  /** One Escape closes one layer: the mobile UI kit would also close the dialog behind. */
  protected keepEscape(event: KeyboardEvent): void {
    if (event.key === 'Escape') event.stopPropagation();
  }
}
