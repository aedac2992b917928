import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { injectNearRows } from './row-window';

@Component({
  selector: 'test-trades',
  template: `
    <ul>
      @for (name of names(); track name) {
        @if (isNear($index)) {
          <li [style.block-size.px]="$index === 4 ? 400 : 60"><button type="button">Close</button>{{ name }}</li>
        } @else {
          <li style="block-size: 60px">{{ name }}</li>
        }
      }
    </ul>
  `,
})
class Trades {
  readonly names = signal(Array.from({ length: 500 }, (_, at) => `Trade-${at}.`));
  protected readonly isNear = injectNearRows(this.names);
}

@Component({
  imports: [Trades],
  template: `<div style="block-size: 600px; overflow: auto">
    <h1>Trades</h1>
    <test-trades style="display: block" />
  </div>`,
})
class Screen {}

it('draws the rows around the view of a list that scrolls with its page, whatever their heights, and keeps the names of all', async () => {
  const host: HTMLElement = TestBed.createComponent(Screen).nativeElement;
  const rows = () => [...host.querySelectorAll('li')];
  const isDrawn = (at: number) => !!rows()[at].querySelector('button');
  await expect.poll(() => isDrawn(0)).toBe(true);
  for (const at of [499, 250, 0]) {
    rows()[at].scrollIntoView();
    await expect.poll(() => isDrawn(at)).toBe(true);
    expect(host.querySelectorAll('button').length).toBeLessThan(40);
  }
  expect(rows()).toHaveLength(500);
});
