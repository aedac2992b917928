import type { ConnectedPosition } from '@angular/cdk/overlay';

export type TooltipPosition = 'top' | 'bottom' | 'start' | 'end';

/** Without one, any of hovering, focus and a click opens the tooltip. "hover-pin": a click keeps open what hovering has opened. */
export type TooltipTriggerAction = 'hover' | 'click' | 'hover-pin';

export interface TooltipOptions {
  /** The preferred side; the bubble goes elsewhere where it does not fit. */
  position?: TooltipPosition;
  triggerAction?: TooltipTriggerAction;
  withArrow?: boolean;
  /** A bubble on phones too, in place of the sheet. */
  enforceDesktop?: boolean;
  /** Keeps the side class "end" as it is in right-to-left pages. */
  skipRtlClassConversion?: boolean;
}

type Placement = ConnectedPosition & { panelClass: TooltipPosition };

export const TOOLTIP_CONNECTED_POSITIONS: Record<TooltipPosition, Placement> = {
  top: { originX: 'center', originY: 'top', overlayX: 'center', overlayY: 'bottom', panelClass: 'top' },
  bottom: { originX: 'center', originY: 'bottom', overlayX: 'center', overlayY: 'top', panelClass: 'bottom' },
  start: { originX: 'start', originY: 'center', overlayX: 'end', overlayY: 'center', panelClass: 'start' },
  end: { originX: 'end', originY: 'center', overlayX: 'start', overlayY: 'center', panelClass: 'end' },
};

const OPPOSITE = { top: 'bottom', bottom: 'top', start: 'end', end: 'start' } as const;

/** Where the bubble may go, best first. */
export const placementsFor = (position: TooltipPosition = 'top'): Placement[] =>
  [position, OPPOSITE[position], 'start' as const, 'end' as const].map((side) => TOOLTIP_CONNECTED_POSITIONS[side]);
