import { ElementRef, Service, type Type, inject } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';

/** Leads from screen to screen inside one modal, and out of it. Each navigation modal has its own. */
@Service({ autoProvided: false })
export class NavigationModalService {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private nav?: IonNav;
  private isMoving = false;

  setNav(nav: IonNav): void {
    this.nav = nav;
  }

  getNav(): IonNav | undefined {
    return this.nav;
  }

  resetNav(): void {
    this.nav = undefined;
  }

  async pushComponent(component: Type<unknown>, inputs: Record<string, unknown> = {}, animated = true): Promise<void> {
    await this.move(() => this.nav?.push(component, inputs, { animated }));
  }

  async goBack(): Promise<void> {
    await this.move(() => this.nav?.pop());
  }

  /** Its own modal, not whichever is on top: a double click must not close the one behind as well. */
  async close(data?: unknown, role?: string): Promise<void> {
    await this.host.closest('ion-modal')?.dismiss(data, data || role ? role : 'manual-close');
  }

  /** One screen at a time, however often a button is pressed while its screen leaves. */
  private async move(step: () => Promise<unknown> | undefined): Promise<void> {
    if (this.isMoving) return;
    this.isMoving = true;
    try {
      await step();
    } finally {
      this.isMoving = false;
    }
  }
}
