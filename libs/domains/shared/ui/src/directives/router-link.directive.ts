import { Directive, booleanAttribute, computed, effect, inject, input } from '@angular/core';
import {
  ActivatedRoute,
  PRIMARY_OUTLET,
  type Params,
  type QueryParamsHandling,
  Router,
  RouterLink,
  UrlSegment,
  UrlSegmentGroup,
  UrlTree,
} from '@angular/router';
import { TranslocoService } from '@jsverse/transloco';
import { MENA_PATH } from '@wv/domains/shared/config';
import { MenaUrl } from './mena-url';

/** A link within the application that keeps the language and the region of the address. */
@Directive({
  selector: '[wvRouterLink]',
  hostDirectives: [{ directive: RouterLink, inputs: ['info', 'replaceUrl', 'skipLocationChange', 'state', 'target'] }],
})
export class RouterLinkDirective {
  readonly link = input<string | readonly unknown[] | UrlTree | null | undefined>(undefined, { alias: 'wvRouterLink' });
  readonly queryParams = input<Params | null>();
  readonly queryParamsHandling = input<QueryParamsHandling | null>();
  readonly relativeTo = input<ActivatedRoute | null>();
  readonly fragment = input<string>();
  readonly preserveFragment = input(false, { transform: booleanAttribute });

  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  private readonly texts = inject(TranslocoService);
  private readonly defaultLanguage = this.texts.getDefaultLang();
  private readonly region = inject(MenaUrl, { optional: true });

  private readonly target = computed(() => {
    const link = this.link();
    if (link === null || link === undefined) return null;
    const tree = link instanceof UrlTree ? link : this.resolve(typeof link === 'string' ? [link] : link);
    const path = tree.root.children[PRIMARY_OUTLET];
    if (!path) return tree;
    const language = this.texts.activeLang();
    const lead = [this.region?.isMena && MENA_PATH, language !== this.defaultLanguage && language];
    const segments = [
      ...lead.filter((segment) => !!segment).map((segment) => new UrlSegment(String(segment), {})),
      ...path.segments,
    ];
    const children = { ...tree.root.children, [PRIMARY_OUTLET]: new UrlSegmentGroup(segments, path.children) };
    return new UrlTree(new UrlSegmentGroup(tree.root.segments, children), tree.queryParams, tree.fragment);
  });

  constructor() {
    const routerLink = inject(RouterLink);
    effect(() => {
      routerLink.routerLink = this.target();
      routerLink.ngOnChanges();
    });
  }

  private resolve(commands: readonly unknown[]): UrlTree {
    const relativeTo = this.relativeTo();
    return this.router.createUrlTree(commands, {
      relativeTo: relativeTo === undefined ? this.route : relativeTo,
      fragment: this.fragment(),
      preserveFragment: this.preserveFragment(),
      queryParams: this.queryParams(),
      queryParamsHandling: this.queryParamsHandling(),
    });
  }
}
