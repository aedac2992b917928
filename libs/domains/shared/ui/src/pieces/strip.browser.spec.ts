import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StripComponent } from './strip';

@Component({
  imports: [StripComponent],
  template: `
    <wv-strip style="inline-size: 200px">
      @for (name of names; track name) {
        <button type="button" style="flex: none; inline-size: 90px">{{ name }}</button>
      }
    </wv-strip>
  `,
})
class Screen {
  readonly names = ['Forex', 'Metals', 'Indices', 'Crypto', 'Stocks'];
}

it.each(['ltr', 'rtl'])('leads to the tabs out of sight and back, by wheel and arrows (%s)', async (direction) => {
  document.documentElement.dir = direction;
  const host: HTMLElement = TestBed.createComponent(Screen).nativeElement;
  const row = host.querySelector('.row') as HTMLElement;
  const arrows = () => ['before', 'after'].filter((name) => host.querySelector(`button.${name}`));
  await expect.poll(arrows).toEqual(['after']);

  row.dispatchEvent(new WheelEvent('wheel', { deltaY: 100, cancelable: true, bubbles: true }));
  await expect.poll(arrows).toEqual(['before', 'after']);
  row.dispatchEvent(new WheelEvent('wheel', { deltaY: 1000, cancelable: true, bubbles: true }));
  await expect.poll(arrows).toEqual(['before']);
  const further = new WheelEvent('wheel', { deltaY: 100, cancelable: true, bubbles: true });
  row.dispatchEvent(further);
  expect(further.defaultPrevented).toBe(false);

  while (arrows().includes('before')) {
    host.querySelector<HTMLElement>('button.before')?.click();
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  expect(Math.abs(row.scrollLeft)).toBeLessThanOrEqual(1);
  document.documentElement.dir = 'ltr';
});
