import { DestroyRef, ElementRef, Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Modals } from '@wv/design-system/modal-controller';

/** Just above the kit's own handler, which closes the whole modal. */
const ABOVE_OVERLAYS = 101;

interface PageStack {
  canGoBack(): boolean | Promise<boolean>;
  pop(): unknown;
}

/**
 * The back button of a phone or browser takes one page off the stack, as long as there is one beneath it and no other modal is on
 * top. Provided by the component that owns the stack.
 */
@Service({ autoProvided: false })
export class HardwareBackBtnService {
  private readonly backButton = inject(Platform).backButton;
  private readonly lifetime = inject(DestroyRef);
  private readonly modals = inject(Modals);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  init(stack: PageStack, priority = ABOVE_OVERLAYS): void {
    const registration = this.backButton.subscribeWithPriority(priority, async (passOn) => {
      const top = await this.modals.getTop();
      const isOnTop = !top || top.contains(this.host);
      if (isOnTop && (await stack.canGoBack())) await stack.pop();
      else passOn();
    });
    this.lifetime.onDestroy(() => registration.unsubscribe());
  }
}
