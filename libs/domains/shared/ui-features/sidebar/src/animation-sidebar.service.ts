import { DOCUMENT, Service, inject } from '@angular/core';
import { AnimationController } from '@ionic/angular/animation-controller';
import type { Animation } from '@ionic/core/components';

const DURATION = 500;

/** Slides the side panel in from the end side of the page, and out again. */
@Service()
export class AnimationSidebarService {
  private readonly animations = inject(AnimationController);
  private readonly page = inject(DOCUMENT);

  readonly enterAnimation = (panel: HTMLElement): Animation => this.slide(panel).easing('cubic-bezier(0.5, 0, 0, 1)');
  readonly leaveAnimation = (panel: HTMLElement): Animation =>
    this.slide(panel).easing('cubic-bezier(1, 0, 0.5, 1)').direction('reverse');

  private slide(panel: HTMLElement): Animation {
    const backdrop = panel.shadowRoot?.querySelector('ion-backdrop');
    const wrapper = panel.shadowRoot?.querySelector('.modal-wrapper');
    if (!backdrop || !wrapper) throw new Error('Backdrop or modal wrapper not found');
    const outside = this.page.documentElement.dir === 'rtl' ? '-100%' : '100%';
    return this.animations
      .create()
      .addElement(panel)
      .duration(this.page.defaultView?.matchMedia('(prefers-reduced-motion: reduce)').matches ? 1 : DURATION)
      .addAnimation([
        this.animations.create().addElement(backdrop).fromTo('opacity', '0.01', 'var(--backdrop-opacity)'),
        this.animations
          .create()
          .addElement(wrapper)
          .beforeStyles({ opacity: 1 })
          .fromTo('transform', `translateX(${outside})`, 'translateX(0)'),
      ]);
  }
}
