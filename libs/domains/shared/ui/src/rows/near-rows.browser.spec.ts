import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { inPortions, injectNearRows } from './row-window';

@Component({
  selector: 'test-trades',
  template: `
    <ul>
      @for (name of rows(); track name) {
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
  protected readonly rows = inPortions(this.names);
  protected readonly isNear = injectNearRows(this.rows);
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
  const fixture = TestBed.createComponent(Screen);
  const host: HTMLElement = fixture.nativeElement;
  const rows = () => [...host.querySelectorAll('li')];
  const isDrawn = (at: number) => !!rows()[at].querySelector('button');
  fixture.detectChanges();
  expect(rows().length).toBeLessThan(40);
  await expect.poll(() => rows().length, { timeout: 10_000 }).toBe(500);
  for (const at of [499, 250, 0]) {
    rows()[at].scrollIntoView();
    await expect.poll(() => isDrawn(at)).toBe(true);
    expect(host.querySelectorAll('button').length).toBeLessThan(40);
  }
});
