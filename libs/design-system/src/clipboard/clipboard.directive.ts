import { DestroyRef, Directive, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TooltipDirective } from '../tooltip';
import { injectTranslations } from '../translations';

/** Copies a text when its host is clicked, and then says so beside it. */
@Directive({
  selector: '[wvIonCopyClipboard]',
  hostDirectives: [TooltipDirective],
  host: { '(click)': 'copy($event)' },
})
export class ClipboardDirective {
  readonly content = input.required<string>();
  readonly copied = output();
  private readonly tooltip = inject(TooltipDirective);
  private readonly confirmation = toSignal(injectTranslations().copied);
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    this.tooltip.options.set({ withArrow: true, enforceDesktop: true, triggerAction: 'click' });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected async copy(event: Event): Promise<void> {
    event.preventDefault();
    if (!this.content()) return;
    try {
      await navigator.clipboard.writeText(this.content());
    } catch {
      return; // the browser refused, so there is nothing to confirm
    }
    this.copied.emit();
    this.tooltip.content.set(this.confirmation());
    this.tooltip.isOpen.set(true);
    this.timer ??= setTimeout(() => this.takeBack(), 3000);
  }

  private takeBack(): void {
    this.timer = undefined;
    this.tooltip.isOpen.set(false);
    this.tooltip.content.set(undefined);
  }
}
