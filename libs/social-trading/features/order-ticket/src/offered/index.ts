export { IncrementBoxTpslComponent } from './increment-box-tpsl';
export { moreTicketFields } from './more-fields';
