import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { first } from 'rxjs';
import { valuesOf } from './values-of';

it('follows a signal no longer than somebody listens', () => {
  const price = signal(0);
  const read = vi.fn(() => price());
  const received: number[] = [];
  valuesOf(read, TestBed.inject(Injector))
    .pipe(first(Boolean))
    .subscribe((value) => received.push(value));
  for (const value of [0, 1, 2]) {
    price.set(value);
    TestBed.tick();
  }
  expect([received, read.mock.calls.length]).toEqual([[1], 2]);
});
