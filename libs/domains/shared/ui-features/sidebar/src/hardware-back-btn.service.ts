import { DestroyRef, Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';

/** Just above the kit's own handler, which closes the whole panel. */
const ABOVE_OVERLAYS = 101;

interface PageStack {
  canGoBack(): Promise<boolean>;
  pop(): Promise<boolean>;
}

/** The phone's back button takes one page off the stack, as long as there is one beneath it. Provided by whoever owns the stack. */
@Service({ autoProvided: false })
export class HardwareBackBtnService {
  private readonly backButton = inject(Platform).backButton;
  private readonly lifetime = inject(DestroyRef);

  init(stack: PageStack, priority = ABOVE_OVERLAYS): void {
    const registration = this.backButton.subscribeWithPriority(priority, async (passOn) => {
      if (await stack.canGoBack()) await stack.pop();
      else passOn();
    });
    this.lifetime.onDestroy(() => registration.unsubscribe());
  }
}
