import type { Direction, Directionality } from '@angular/cdk/bidi';
import { EventEmitter, type OnDestroy, Service, signal } from '@angular/core';

/** The text direction of the interface. Provided as the overlay kit's `Directionality`, so that panels follow it. */
@Service()
export class AppDirectionality implements Directionality, OnDestroy {
  readonly valueSignal = signal<Direction>('ltr');
  readonly change = new EventEmitter<Direction>();

  get value(): Direction {
    return this.valueSignal();
  }

  setDirection(direction: Direction): void {
    if (direction === this.value) return;
    this.valueSignal.set(direction);
    this.change.emit(direction);
  }

  ngOnDestroy(): void {
    this.change.complete();
  }
}
