import type { SidenavPage } from './panel-pages';

/** Leads the panel's stack besides `SidebarService`. No page here needs it: `offered/sidenav-steering.ts` does it for others. */
export interface PanelSteering {
  /** Tells which pages lie beneath the one that the panel opens with. */
  open(page: SidenavPage): readonly SidenavPage[];
  /** Needs an injection context, that of the open panel. */
  follow(openedWith: () => SidenavPage | undefined, show: ShowPages): void;
  /** The client has left. */
  forget(): void;
}

export type ShowPages = (beneath: readonly SidenavPage[], page: SidenavPage, above?: readonly SidenavPage[]) => void;
