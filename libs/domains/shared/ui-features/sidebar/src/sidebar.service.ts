import { Location } from '@angular/common';
import { Injector, Service, inject, runInInjectionContext, signal } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { TranslocoService } from '@jsverse/transloco';
import type { PanelPath } from '@wv/core/config';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { Modals, fetchModals } from '@wv/design-system/modal-controller';
import { Drafts } from '@wv/domains/shared/data-access';
import { CookieModalService } from '@wv/domains/shared/ui-features/cookie-modal';
import { injectAuthService, whenClientLeaves } from '@wv/tokens/auth';
import { ReplaySubject, Subject, firstValueFrom } from 'rxjs';
import { coverPage } from './cover-page';
import type { PanelPage, PanelPagesLoader, SidenavPage } from './panel-pages';
import type { PanelSteering } from './panel-steering';
import { UnsentService } from './unsent.service';

/** The name of what the panel leaves to a client whose session has ended, or whose page is loaded anew. */
const OPEN_PAGES = 'panel';

interface OpenPage {
  component: SidenavPage;
  componentInputs: Record<string, unknown>;
}

/** The pages that open again: what others were given of the client's data would be out of date. */
async function readPages(stack: IonNav): Promise<OpenPage[]> {
  const pages: OpenPage[] = [];
  for (let view = await stack.getByIndex(0); view; view = await stack.getByIndex(pages.length)) {
    const component = view.component as SidenavPage;
    const inputs = view.params ?? {};
    if (!component.renewInputs && Object.values(inputs).some((value) => typeof value === 'object')) break;
    pages.push({ component, componentInputs: inputs });
  }
  // Those beneath the last one open without any inputs.
  return pages.filter(({ componentInputs }, at) => at === pages.length - 1 || !Object.keys(componentInputs).length);
}

const loadNavigation = () => import('./sidebar-navigation');

export interface SidebarOptions {
  /** Inputs of the page. */
  componentInputs?: Record<string, unknown>;
  /** The pages that its back button leads to, the nearest one last. */
  beneath?: readonly PanelPage[];
  /** On phones, a "card" is a sheet that a finger can pull down; without it the panel fills the screen. */
  type?: 'card';
  cssClass?: string;
}

/** Opens pages in the side panel, and closes it. It also closes when the client logs out. */
@Service()
export class SidebarService {
  private readonly location = inject(Location);
  private readonly injector = inject(Injector);
  private readonly modals = inject(Modals);
  private readonly texts = inject(TranslocoService);
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  private readonly cookies = inject(CookieModalService);
  private readonly unsent = inject(UnsentService);
  private readonly drafts = inject(Drafts);
  private readonly clientId = injectAuthService().clientId;

  private readonly isOpen = signal(false);
  private readonly closed = new Subject<void>();
  private readonly pages = new Subject<HTMLElement>();
  private readonly tables = new ReplaySubject<readonly PanelPagesLoader[]>(1);
  private panel?: HTMLIonModalElement;
  /** The page that it was opened with. */
  private first?: SidenavPage;
  /** The address of the page below the panel. */
  private openedAt = '';
  private stack?: IonNav;
  private opening?: { page: PanelPage };
  private isPushing = false;
  /** Whose pages are open. */
  private client: string | null = null;
  /** Resolves when the latest request is done. */
  private last = Promise.resolve();

  private readonly steeredBy = signal<PanelSteering | undefined>(undefined);

  /** Leads the stack besides this service, if anybody does. */
  readonly steering = this.steeredBy.asReadonly();
  readonly modalOpened = this.isOpen.asReadonly();
  /** Each time the panel has closed. */
  readonly close$ = this.closed.asObservable();
  /** Each page that comes to the top, by its element. */
  readonly page$ = this.pages.asObservable();

  constructor() {
    whenClientLeaves(() => void this.forget());
    this.location.subscribe(() => {
      if (this.location.path() !== this.openedAt) void this.leave();
    });
  }

  /** Fetches what a page needs, so that it opens without a connection too. */
  async prepare(path: PanelPath): Promise<void> {
    await Promise.all([loadNavigation(), fetchModals(), this.pageAt(path)]);
  }

  /** Shows the page in place of what the panel showed. */
  open(page: PanelPage, options: SidebarOptions = {}): Promise<void> {
    if (this.opening?.page === page) return this.last; // a double click
    const opening = { page };
    this.opening = opening;
    return this.queue(async () => {
      try {
        const pages = await Promise.all([...(options.beneath ?? []), page].map((each) => this.find(each)));
        if (!(await this.mayGo(this.panel))) return;
        await this.panel?.dismiss();
        await this.present(pages, options);
      } finally {
        if (this.opening === opening) this.opening = undefined;
      }
    });
  }

  /** Puts a page on top of those in the panel, once however often it is pressed. Without a panel, it opens one. */
  async push(page: PanelPage, componentInputs?: Record<string, unknown>): Promise<void> {
    if (this.isPushing) return;
    this.isPushing = true;
    try {
      const { stack } = this;
      if (!stack) return await this.open(page, { type: 'card', componentInputs });
      const component = await this.find(page);
      if (stack === this.stack) await stack.push(component, componentInputs); // else the client has closed the panel meanwhile
    } finally {
      this.isPushing = false;
    }
  }

  /**
   * The client's own ways out: their "Back" takes the top page off, if there is one beneath it, their cross all of them. Both ask
   * first if something typed would be lost; `close` doesn't. (The kit's own way back loses a press while the last page still leaves.)
   */
  async leave(way: 'back' | 'out' = 'out'): Promise<void> {
    const page = this.panel?.querySelector('ion-nav > .ion-page:not(.ion-page-hidden):last-of-type');
    if (!(await this.mayGo(way === 'back' ? page : this.panel))) return;
    if (way === 'out') return this.close();
    await this.queue(async () => {
      if (await this.stack?.canGoBack()) await this.stack?.pop();
    });
  }

  /** The page that a library's table names at an address. */
  async pageAt(path: PanelPath): Promise<SidenavPage> {
    const tables = await Promise.all((await firstValueFrom(this.tables)).map((load) => load()));
    const load = tables.map((table) => table[path]).find((each) => each);
    if (!load) throw new Error(`The side panel has no page at "${path}".`);
    return load();
  }

  /** The shell hands over the tables once its frame is there; requests for a page wait for them. */
  usePages(tables: readonly PanelPagesLoader[]): void {
    this.tables.next(tables);
    const kept = this.drafts.take(OPEN_PAGES) as OpenPage[] | undefined;
    if (kept) return void this.reopen(kept);
    const { page, componentInputs } = history.state?.[OPEN_PAGES] ?? {};
    if (page) void this.open(page, { type: 'card', componentInputs });
  }

  /**
   * Notes in the entry of the browser's history what a reload opens again: phones may load the page anew while their camera is
   * open. Returns a function that takes the note back.
   */
  noteForReload(page: PanelPath, componentInputs?: Record<string, string>): () => void {
    const write = (note?: object) => history.replaceState({ ...history.state, [OPEN_PAGES]: note }, '');
    write({ page, componentInputs });
    return () => write();
  }

  /** The panel's pages, as long as it is open. */
  attach(stack: IonNav): void {
    this.stack = stack;
  }

  steerBy(steering: PanelSteering): void {
    if (this.first) steering.open(this.first);
    this.steeredBy.set(steering);
  }

  tellPage(page: HTMLElement): void {
    this.pages.next(page);
  }

  /** Whether it is open, and this was its first page. */
  isOpenWith(page: SidenavPage): boolean {
    return this.first === page;
  }

  close(): Promise<void> {
    this.opening = undefined;
    return this.queue(async () => void (await this.panel?.dismiss()));
  }

  /** Clients whose session had ended find the panel as it was, unless they have opened another one meanwhile. */
  private async reopen(pages: readonly OpenPage[]): Promise<void> {
    const last = pages.at(-1);
    if (!last) return;
    const { component, componentInputs: former } = last;
    const renewed = runInInjectionContext(this.injector, () => component.renewInputs?.(former));
    // A failure is logged where it arises.
    const componentInputs = renewed ? await firstValueFrom(renewed, { defaultValue: undefined }).catch(() => undefined) : former;
    const beneath = pages.slice(0, -1);
    if (!componentInputs) return this.reopen(beneath);
    if (this.opening || this.panel) return;
    await this.open(component, { type: 'card', componentInputs, beneath: beneath.map((page) => page.component) });
  }

  private async mayGo(part?: Element | null): Promise<boolean> {
    return !part || this.unsent.mayLeave(part);
  }

  /** Whoever asks hears of a failure, or else the application does: hence a promise of its own. */
  private async queue(task: () => Promise<void>): Promise<void> {
    const done = this.last.then(task);
    this.last = done.catch(() => undefined);
    await done;
  }

  private async find(page: PanelPage): Promise<SidenavPage> {
    return typeof page === 'string' ? this.pageAt(page) : page;
  }

  /** @param pages From the bottom of the stack to the page that is shown. */
  private async present(pages: SidenavPage[], { componentInputs, type, cssClass }: SidebarOptions): Promise<void> {
    const { AnimationSidebarService, SidebarNavigationComponent } = await loadNavigation();
    const page = pages[pages.length - 1];
    const beneath = [...(this.steering()?.open(page) ?? []), ...pages.slice(0, -1)];

    const isSheet = type === 'card' && !this.isDesktopWeb();
    const { enterAnimation, leaveAnimation } = this.injector.get(AnimationSidebarService);
    const panel = await this.modals.create({
      component: SidebarNavigationComponent,
      componentProps: { defaultRoot: page, componentInputs, beneath },
      htmlAttributes: { 'aria-label': this.texts.translate('sidebar_label') },
      cssClass: ['wv-sidebar', ...(cssClass?.split(' ') ?? [])],
      ...(isSheet ? { breakpoints: [0, 1], initialBreakpoint: 1 } : { enterAnimation, leaveAnimation }),
    });
    await this.cookies.whenClosed(); // the panel would put it out of reach, and lie beneath it
    this.panel = panel;
    this.first = page;
    this.client = this.clientId();
    this.openedAt = this.location.path();
    this.isOpen.set(true);
    coverPage(panel);
    void panel.onDidDismiss().then(() => {
      this.panel = undefined;
      this.first = undefined;
      this.stack = undefined;
      this.isOpen.set(false);
      this.closed.next();
    });
    await panel.present();
  }

  private async forget(): Promise<void> {
    const stack = this.stack;
    const client = this.client;
    const pages = stack && (await readPages(stack).catch(() => undefined)); // whatever happens, the panel closes
    if (pages) this.drafts.keep(OPEN_PAGES, pages, client);
    await this.close();
    this.steering()?.forget();
  }
}
