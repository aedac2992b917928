import { Service, computed, inject, linkedSignal, signal } from '@angular/core';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { type OrderDirection, SymbolsStore } from '@wv/domains/shared/client-trading/data-access';
import { injectUserStore } from '@wv/tokens/user';
import { Subject } from 'rxjs';
import type { OrderDraft } from './order-draft';

/** Brings the order ticket to the client, for the instrument selected in `SymbolsStore`. */
@Service()
export class TicketService {
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  private readonly account = injectUserStore().tradingAccountId;
  private readonly instrument = inject(SymbolsStore).selectedSymbol;
  /** Absent until both are known. */
  private readonly subject = computed(() => this.account() && this.instrument() && `${this.account()} ${this.instrument()}`);
  private readonly callsForFocus = new Subject<void>();
  /**
   * The chosen side; absent until the client has chosen one. Another account, which any tab may switch to, and another
   * instrument need a new choice: so no order ever goes where it wasn't meant to. A choice made while the page opens is kept.
   */
  readonly side = linkedSignal<unknown, OrderDirection | undefined>({
    source: this.subject,
    computation: (_, previous) => (previous?.source ? undefined : previous?.value),
  });
  /** Whether phones show it, as a sheet. On desktop it is always there. */
  readonly isOpen = signal(false);
  /** In px. */
  readonly height = signal(0);
  /** The ticket's content while it is open. */
  readonly draft = signal<OrderDraft | undefined>(undefined);
  /** On desktop, the ticket beside the chart takes the focus. */
  readonly focusWanted$ = this.callsForFocus.asObservable();

  open(side?: OrderDirection): void {
    if (side) this.side.set(side);
    if (this.isDesktopWeb()) this.callsForFocus.next();
    else this.isOpen.set(true);
  }

  close(): void {
    this.isOpen.set(false);
  }
}
