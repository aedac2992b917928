import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

export const DOCUMENT_PAGES: PanelPages = {
  [PANEL_PATHS.documents]: () => import('./profile/documents.page').then((page) => page.UploadDocumentsOptionsComponent),
  [PANEL_PATHS.documentsHistory]: () =>
    import('./profile/uploaded-documents.page').then((page) => page.UploadedDocumentsComponent),
};
