import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FadeInDirective, FadeOutDirective } from './fade';

@Component({
  imports: [FadeInDirective, FadeOutDirective],
  template: `
    @if (isShown()) {
      <p fadeIn fadeOut>usual</p>
      <p [fadeIn]="false" [fadeOut]="false">at once</p>
      <p fadeIn="50ms ease-out" fadeOut="20ms">its own</p>
    }
  `,
})
class Page {
  readonly isShown = signal(false);
}

it('fades elements in and out, each in its own time', async () => {
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  TestBed.configureTestingModule({ animationsEnabled: true });
  const { componentInstance: page, nativeElement } = TestBed.createComponent(Page);
  const host = nativeElement as HTMLElement;
  const timings = () =>
    host.getAnimations({ subtree: true }).map(({ effect }) => {
      const { duration, easing } = effect?.getTiming() ?? {};
      return `${duration} ${easing}`;
    });
  page.isShown.set(true);
  await expect.poll(timings, { interval: 5 }).toEqual(['225 cubic-bezier(0, 0, 0.2, 1)', '50 ease-out']);
  await expect.poll(timings).toEqual([]);
  page.isShown.set(false);
  await expect.poll(timings, { interval: 5 }).toEqual(['195 cubic-bezier(0.4, 0, 1, 1)', '20 linear']);
  await expect.poll(() => host.textContent?.trim()).toBe('');
});
