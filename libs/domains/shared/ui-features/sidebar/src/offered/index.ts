export * from './sidenav-page';
export type { SidenavPageState } from './sidenav-page-state';
export * from './sidenav-page-updaters';
