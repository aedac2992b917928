import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { AssetsPipe } from '@wv/domains/shared/ui';
import { EntryFrameComponent } from '../log-in/entry-frame';

/** What the brand has to say to a visitor before an account is opened, one short story after the other. */
@Component({
  selector: 'app-landing',
  imports: [AssetsPipe, ButtonComponent, EntryFrameComponent, NgTemplateOutlet, RouterLink, TranslocoPipe],
  templateUrl: './landing.page.html',
  styleUrl: './landing.page.css',
})
export class LandingPage {
  protected readonly stories = inject(BrandConfigService).getPrelandingStories();
  private readonly at = signal(0);
  protected readonly story = computed(() => this.stories[this.at()]);
  protected readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  protected readonly isMoving = !matchMedia('(prefers-reduced-motion: reduce)').matches;
  protected readonly paths = PATHS;

  protected show(at: number): void {
    this.at.set((at + this.stories.length) % this.stories.length);
  }

  protected move(by: number): void {
    this.show(this.at() + by);
  }
}
