import type { Type } from '@angular/core';
import type { PanelPath } from '@wv/core/config';

export type SidenavPage = Type<unknown>;

/** Each library exports a table of its pages of the side panel, so that anyone can open them by their address. */
export type PanelPages = Partial<Record<PanelPath, () => Promise<SidenavPage>>>;

/** What `provideSidenavMatcher` adds: tables that are fetched when the first page is opened by its address. */
export type PanelPagesLoader = () => Promise<PanelPages>;

/** A page or its address. */
export type PanelPage = PanelPath | SidenavPage;
