import type { PageMenuEntry } from '@wv/account-forms';
import { PANEL_PATHS } from '@wv/core/config';

/** The way to help, for pages on which clients can't help themselves. */
export const SUPPORT_ENTRY: PageMenuEntry = { text: 'profileNav_support', icon: 'life-buoy-02', page: PANEL_PATHS.support };
