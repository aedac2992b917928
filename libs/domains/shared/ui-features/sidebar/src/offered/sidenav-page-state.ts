import { type WritableSignal, signal } from '@angular/core';
import type { SidenavPage } from '../panel-pages';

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

export const createState = (skeleton: SidenavPage): SidenavPageState => ({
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
