import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { steadyRows } from './steady-rows';

interface Order {
  id: number;
  volume: number;
}
const order = (id: number, volume = 1): Order => ({ id, volume });

@Component({ template: '' })
class Orders {
  readonly orders = signal([order(3), order(2), order(1)]);
  readonly page = signal(1);
  readonly rows = steadyRows(this.orders, ({ id }) => id, this.page);
}

function setUp() {
  const { componentInstance, nativeElement } = TestBed.createComponent(Orders);
  const point = (type: string, pointerType = 'mouse') => nativeElement.dispatchEvent(new PointerEvent(type, { pointerType }));
  const shown = () => componentInstance.rows().map(({ row, isGone }) => `${row.id}${isGone ? ' gone' : ''}`);
  return { component: componentInstance, orders: componentInstance.orders, point, shown };
}

afterEach(() => void vi.useRealTimers());

it('keeps every row in its place while the pointer is over them', () => {
  const { component, orders, point, shown } = setUp();
  expect(shown()).toEqual(['3', '2', '1']);
  point('pointerenter');
  orders.set([order(4), order(2, 5), order(1)]);
  expect(shown()).toEqual(['3 gone', '2', '1', '4']);
  expect(component.rows()[1].row.volume).toBe(5);
  point('pointerleave');
  expect(shown()).toEqual(['4', '2', '1']);
});

it('waits for the next tap after a finger has left', () => {
  vi.useFakeTimers();
  const { orders, point, shown } = setUp();
  shown();
  point('pointerenter', 'touch');
  point('pointerleave', 'touch');
  orders.set([order(2), order(1)]);
  expect(shown()).toEqual(['3 gone', '2', '1']);
  vi.advanceTimersByTime(1000);
  expect(shown()).toEqual(['2', '1']);
});

it('shows at once what the client has asked for', () => {
  const { component, orders, point, shown } = setUp();
  shown();
  point('pointerenter');
  orders.set([order(5), order(2), order(1)]);
  component.page.set(2);
  expect(shown()).toEqual(['5', '2', '1']);
});

it('keeps nothing of another account', () => {
  const { orders, point, shown } = setUp();
  shown();
  point('pointerenter');
  orders.set([order(7)]);
  expect(shown()).toEqual(['7']);
});
