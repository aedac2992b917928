import type { DocumentState } from '@wv/documents';
import { DocumentStatus } from './request-records';

export const DOCUMENT_STATES: Record<DocumentStatus, DocumentState> = {
  [DocumentStatus.Pending]: { text: 'notif_scc_status_pending', tone: 'warning' },
  [DocumentStatus.UnderReview]: { text: 'notif_scc_status_underReview', tone: 'warning' },
  [DocumentStatus.Accepted]: { text: 'notif_scc_status_accepted', tone: 'good' },
  [DocumentStatus.Rejected]: { text: 'notif_scc_status_rejected', tone: 'bad' },
};
