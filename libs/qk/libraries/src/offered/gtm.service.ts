import { Service, inject } from '@angular/core';
import { QkPlatformService } from './platform.service';

/** Puts events onto the tag manager's data layer; on a page without one they are lost. */
@Service({ autoProvided: false })
export class GtmService {
  private readonly platform = inject(QkPlatformService);

  sendVirtualPageView(): void {
    this.sendEvent({ event: 'VirtualPageView' });
  }
  sendEvent(event: Record<string, unknown>): void {
    this.getDataLayer().push(event);
  }
  getDataLayer(): unknown[] {
    return (this.platform.getWindow() as { dataLayer?: unknown[] } | undefined)?.dataLayer ?? [];
  }
}
