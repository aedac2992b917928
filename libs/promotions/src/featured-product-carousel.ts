import { Component, type ElementRef, afterRenderEffect, inject, input, signal, viewChild } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { RouterLinkDirective } from '@wv/domains/shared/ui';
import type { FeaturedProduct } from './offers.store';
import { ReplaceAmountPipe } from './replace-amount.pipe';

/** Cards in a row that scrolls sideways, each a way into the application. The heading is projected. */
@Component({
  selector: 'app-featured-product-carousel',
  imports: [ButtonComponent, IconComponent, ReplaceAmountPipe, RouterLinkDirective, SkeletonComponent, TranslocoPipe],
  templateUrl: './featured-product-carousel.html',
  styleUrl: './featured-product-carousel.css',
  host: { '(window:resize)': 'findEnds()' },
})
export class FeaturedProductCarouselComponent {
  readonly featuredProductCards = input.required<readonly FeaturedProduct[]>();
  readonly isLoading = input(false);

  protected readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  protected readonly hasPrevious = signal(false);
  protected readonly hasNext = signal(false);
  /** Also those that will never come: the offer counts, not its picture. */
  protected readonly settledImages = signal<ReadonlySet<string>>(new Set());
  private readonly row = viewChild.required<ElementRef<HTMLElement>>('row');

  constructor() {
    afterRenderEffect(() => {
      this.featuredProductCards();
      this.findEnds();
    });
  }

  protected findEnds(): void {
    const { scrollLeft, clientWidth, scrollWidth } = this.row().nativeElement;
    const passed = Math.abs(scrollLeft); // negative in right-to-left pages
    this.hasPrevious.set(passed > 1);
    this.hasNext.set(passed + clientWidth < scrollWidth - 1);
  }

  protected scrollCardIntoView(direction: 1 | -1): void {
    const row = this.row().nativeElement;
    const [first, second] = Array.from(row.children, (card) => card.getBoundingClientRect().left);
    row.scrollBy({ left: direction * (second - first), behavior: 'smooth' });
  }

  protected settle(picture: HTMLImageElement, isBroken: boolean): void {
    picture.hidden = isBroken;
    this.settledImages.update((addresses) => new Set(addresses).add(picture.getAttribute('src') ?? ''));
  }
}
