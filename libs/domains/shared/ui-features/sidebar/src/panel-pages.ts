import type { Type } from '@angular/core';
import type { PanelPath } from '@wv/core/config';
import type { Observable } from 'rxjs';

export interface SidenavPage extends Type<unknown> {
  /**
   * For a page that is given the client's own data, such as a copy: reads its inputs anew when it opens again after their session's
   * end. Nothing comes if there is nothing left to open it for. Called in an injection context.
   */
  renewInputs?(inputs: Record<string, unknown>): Observable<Record<string, unknown> | undefined>;
}

/** Each library exports a table of its pages of the side panel, so that anyone can open them by their address. */
export type PanelPages = Partial<Record<PanelPath, () => Promise<SidenavPage>>>;

/** What `provideSidenavMatcher` adds: tables that are fetched when the first page is opened by its address. */
export type PanelPagesLoader = () => Promise<PanelPages>;

/** A page or its address. */
export type PanelPage = PanelPath | SidenavPage;
