import { type AnimationCallbackEvent, Directive, input } from '@angular/core';
import { AnimationCurves, AnimationDurations } from './animation-presets';

/** `false` means at once; a text is a duration and a curve, "225ms ease-out". */
type Fading = string | boolean | undefined;

/** Resolves once the element has faded. */
async function fade(element: Element, fading: Fading, timings: string, opacity: [number, number]): Promise<void> {
  if (fading === false || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const [duration = '', ...curve] = (typeof fading === 'string' && fading ? fading : timings).split(' ');
  const easing = curve.join(' ') || 'linear';
  await element.animate({ opacity }, { duration: parseFloat(duration), easing }).finished.catch(() => undefined);
}

/** The element fades in when it appears. */
@Directive({ selector: '[fadeIn]', host: { '(animate.enter)': 'show($event)' } })
export class FadeInDirective {
  readonly fadeIn = input<Fading>();

  protected show({ target, animationComplete }: AnimationCallbackEvent): void {
    const timings = `${AnimationDurations.entering} ${AnimationCurves.deceleration}`;
    void fade(target, this.fadeIn(), timings, [0, 1]).then(animationComplete);
  }
}

/** The element fades out before it goes. */
@Directive({ selector: '[fadeOut]', host: { '(animate.leave)': 'hide($event)' } })
export class FadeOutDirective {
  readonly fadeOut = input<Fading>();

  protected hide({ target, animationComplete }: AnimationCallbackEvent): void {
    const timings = `${AnimationDurations.exiting} ${AnimationCurves.acceleration}`;
    void fade(target, this.fadeOut(), timings, [1, 0]).then(animationComplete);
  }
}
