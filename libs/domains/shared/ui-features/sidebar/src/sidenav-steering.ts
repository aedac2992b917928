// Offered to applications that are built elsewhere; no page here needs it. They steer the side panel's stack through a record of
// signals, where `SidebarService` has `open(page, { beneath })` and `push(page)`.
import { InjectionToken, type Provider, type WritableSignal, effect, inject, signal, untracked } from '@angular/core';
import type { SidenavPage } from './panel-pages';
import { SkeletonPageComponent } from './skeleton';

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

/** A page as the stack takes it, with the values of its inputs. */
export interface SidenavPageEntry {
  component: SidenavPage;
  componentProps?: Record<string, unknown>;
}

/** Starts a flow at a page. */
export const injectSidenavPageInitializer = (state: SidenavPageState) => (page: SidenavPage) => {
  forgetFlow(state);
  state.useDefaultRoot.set(false);
  state.root.set(page);
  state.enableBackButton.set(false);
};

export const injectSidenavPageInitializerAndBackButton = (state: SidenavPageState) => (page: SidenavPage) => {
  injectSidenavPageInitializer(state)(page);
  state.enableBackButton.set(true);
};

/** Puts a page on top of those that wait to be shown. */
export const injectSidenavPageNavComponentsUpdater = (state: SidenavPageState) => (page: SidenavPage) => {
  state.navComponents.update((pages) => [...(pages ?? []), page]);
  state.useDefaultRoot.set(false);
  state.updateRoot.set(false);
};

export const injectSidenavPageNavComponentsUpdaterAndBackButton = (state: SidenavPageState) => (page: SidenavPage) => {
  injectSidenavPageNavComponentsUpdater(state)(page);
  state.enableBackButton.set(true);
};

/** The same, and remembers the page for the way back after a detour. */
export const injectSidenavPageHistoryNavComponentsUpdater = (state: SidenavPageState) => (page: SidenavPage) => {
  state.navigationHistory.update((pages) => (pages.includes(page) ? pages : [...pages, page]));
  injectSidenavPageNavComponentsUpdater(state)(page);
};

/** Before a detour that keeps the start of the flow: it will be underneath the next page. */
export const injectSidenavPageRootDependencyAndPreRoot = (state: SidenavPageState, root: SidenavRoot) => () => {
  state.preRoot.set(true);
  state.useDefaultRoot.set(false);
  root.set(null);
};

export const injectSidenavPageReset = (state: SidenavPageState) => () => {
  forgetFlow(state);
  state.useDefaultRoot.set(true);
  state.root.set(null);
};

/** Puts the empty page beneath a list of pages, once, if a way back was asked for. */
export const injectSidenavPagesUpdater =
  (state: SidenavPageState) =>
  (pages: SidenavPageEntry[]): SidenavPageEntry[] => {
    if (!state.root() || !state.enableBackButton()) return pages;
    state.enableBackButton.set(false);
    return [{ component: state.skeleton }, ...pages];
  };

function forgetFlow(state: SidenavPageState): void {
  state.navigationHistory.set([]);
  state.navComponents.set(null);
  state.updateRoot.set(false);
}

type Show = (beneath: readonly SidenavPage[], page: SidenavPage, above: readonly SidenavPage[]) => void;

/** The one place where the panel listens to all this. */
export function injectSteering() {
  const [state, root] = [injectSidenavPage(), injectSidenavRoot()];
  const { addHistory, enableBackButton, navigationHistory, preRoot } = state;

  /** The pages that a detour has left for the way back, once. */
  const takeBeneath = (): SidenavPage[] => {
    const head = state.root();
    const pages = [...(addHistory() ? [head, ...navigationHistory()] : []), ...(preRoot() && root() ? [head] : [])];
    addHistory.set(false);
    if (root() && head) preRoot.set(false);
    return pages.filter((page) => page !== null);
  };

  return {
    /** Tells which pages lie beneath the one that the panel opens with. */
    open(page: SidenavPage): readonly SidenavPage[] {
      // Without a detour to come back from, a flow that was left in the middle is over.
      if (!addHistory() && !preRoot() && !enableBackButton()) injectSidenavPageInitializer(state)(page);
      root.set(page);
      return takeBeneath();
    },

    /** Needs an injection context, that of the open panel. */
    follow(openedWith: () => SidenavPage | undefined, show: Show): void {
      let above: readonly SidenavPage[] = [];
      afterChange(state.updateRoot, (isAsked) => {
        const head = state.root();
        if (!isAsked || !head) return;
        above = state.navComponents() ?? [];
        state.navComponents.set(null);
        root.set(head);
      });
      afterChange(root, (now) => {
        const page = now ?? (state.useDefaultRoot() ? openedWith() : undefined);
        if (!page) return;
        show(takeBeneath(), page, above);
        above = [];
      });
    },

    forget(): void {
      for (const request of [addHistory, preRoot, enableBackButton]) request.set(false);
      injectSidenavPageReset(state)();
      root.set(null);
    },
  };
}

function afterChange<Value>(value: () => Value, act: (value: Value) => void): void {
  let isFirst = true;
  effect(() => {
    const now = value();
    if (!isFirst) untracked(() => act(now));
    isFirst = false;
  });
}
