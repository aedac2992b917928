import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { page } from 'vitest/browser';
import { ProgressBarComponent } from './progress-bar';

@Component({
  imports: [ProgressBarComponent],
  template: `
    <div style="width: 200px; --active-video-progress: 30" [dir]="direction()">
      <wv-ion-progress-bar label="Progress" [attr.data-is-active]="isActive()" [progress]="progress()" />
    </div>
  `,
})
class Story {
  readonly direction = signal('ltr');
  readonly progress = signal(0);
  readonly isActive = signal(false);
}

it('fills its share of the track from the start side', async () => {
  const { componentInstance: story } = TestBed.createComponent(Story);
  const bar = page.getByRole('progressbar', { name: 'Progress' });
  const filled = () => {
    const [track, fill] = [bar.element(), bar.element().firstElementChild].map((part) => part?.getBoundingClientRect());
    return [fill, track].every(Boolean) && Math.round((fill?.left ?? 0) - (track?.left ?? 0));
  };
  const cases: [string, number, boolean, number][] = [
    ['ltr', 80, false, -40],
    ['rtl', 80, false, 40],
    ['ltr', 150, false, 0],
    ['ltr', -5, false, -200],
    ['ltr', 80, true, -140],
  ];
  for (const [direction, progress, isActive, shift] of cases) {
    story.direction.set(direction);
    story.progress.set(progress);
    story.isActive.set(isActive);
    await expect.poll(filled).toBe(shift);
  }
});
