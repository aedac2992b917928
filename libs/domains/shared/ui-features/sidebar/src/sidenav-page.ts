import { InjectionToken, type Provider, type Type, type WritableSignal, inject, signal } from '@angular/core';
import { SkeletonPageComponent } from './skeleton';

export type SidenavPage = Type<unknown>;

/** The side panel's stack of pages, as pages and stores steer it. */
export interface SidenavPageState {
  /** Heads the current flow. */
  readonly root: WritableSignal<SidenavPage | null>;
  readonly skeleton: SidenavPage;
  /** Shown above `root` when the stack is built next. */
  readonly navComponents: WritableSignal<readonly SidenavPage[] | null>;
  /** Turned to true, it asks for a new stack of `root` and `navComponents`. */
  readonly updateRoot: WritableSignal<boolean>;
  /** The next list of pages begins with `skeleton`. */
  readonly enableBackButton: WritableSignal<boolean>;
  /** Once: `root` stays beneath the next root page. */
  readonly preRoot: WritableSignal<boolean>;
  /** Once: the next stack begins with `root` and `navigationHistory`. */
  readonly addHistory: WritableSignal<boolean>;
  /** The pages of the current flow in the order of their first visit. */
  readonly navigationHistory: WritableSignal<readonly SidenavPage[]>;
  /** Without a root page, the panel shows the one it was opened with. */
  readonly useDefaultRoot: WritableSignal<boolean>;
}

const createState = (skeleton: SidenavPage): SidenavPageState => ({
  root: signal(null),
  skeleton,
  navComponents: signal(null),
  updateRoot: signal(false),
  enableBackButton: signal(false),
  preRoot: signal(false),
  addHistory: signal(false),
  navigationHistory: signal([]),
  useDefaultRoot: signal(true),
});

const SIDENAV_PAGE = new InjectionToken<SidenavPageState>('sidenav-page', {
  providedIn: 'root',
  factory: () => createState(SkeletonPageComponent),
});
export const injectSidenavPage = (): SidenavPageState => inject(SIDENAV_PAGE);

export const provideSidenavPageMockData = (): SidenavPageState => createState(class {});
export const provideSidenavPageMock = (state = provideSidenavPageMockData()): Provider => ({
  provide: SIDENAV_PAGE,
  useValue: state,
});

/** The page at the bottom of the panel's stack. */
export type SidenavRoot = WritableSignal<SidenavPage | null>;

const SIDENAV_ROOT = new InjectionToken<SidenavRoot>('sidenav-root', { providedIn: 'root', factory: () => signal(null) });
export const injectSidenavRoot = (): SidenavRoot => inject(SIDENAV_ROOT);
export const provideSidenavRootMock = (root: SidenavRoot): Provider => ({ provide: SIDENAV_ROOT, useValue: root });
