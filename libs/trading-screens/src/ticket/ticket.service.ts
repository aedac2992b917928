import { Service, inject, linkedSignal, signal } from '@angular/core';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import type { OrderDirection } from '@wv/domains/shared/client-trading/data-access';
import { injectUserStore } from '@wv/tokens/user';
import { Subject } from 'rxjs';
import type { OrderDraft } from './order-draft';

/** Brings the order ticket to the client, for the instrument selected in `SymbolsStore`. */
@Service()
export class TicketService {
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  private readonly callsForFocus = new Subject<void>();
  /**
   * The chosen side; absent until the client has chosen one. Another account, which any tab may switch to, needs a new choice:
   * so no order ever goes to an account that it was not meant for.
   */
  readonly side = linkedSignal({
    source: injectUserStore().tradingAccountId,
    computation: (): OrderDirection | undefined => undefined,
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
