// Offered to applications that are built elsewhere; no page here needs these.
export { IncrementBoxTpslComponent } from './fields/increment-box-tpsl';
export { moreTicketFields } from './fields/more-fields';
