import { Service, signal } from '@angular/core';

/** Whether phones show the ticket over a competition's page. */
@Service()
export class TicketSheet {
  readonly isOpen = signal(false);

  open(): void {
    this.isOpen.set(true);
  }
}
