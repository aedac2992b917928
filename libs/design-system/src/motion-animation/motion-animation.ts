import { Component, DestroyRef, type ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { type MotionOptions, playMotion } from './motion-player';

/** An illustrated status above its text: plays an animation file on a canvas. */
@Component({
  selector: 'wv-motion-animation',
  template: '<canvas #canvas aria-hidden="true"></canvas>',
  styleUrl: './motion-animation.css',
})
export class MotionAnimationComponent {
  /** Read once, when the canvas appears. */
  readonly params = input.required<Omit<MotionOptions, 'canvas'>>();
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const release = playMotion({ canvas: this.canvas().nativeElement, ...this.params() });
      destroyed.onDestroy(release);
    });
  }
}
