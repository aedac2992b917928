import { BreakpointObserver } from '@angular/cdk/layout';
import { Service, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Observable, debounceTime, fromEvent, map } from 'rxjs';

@Service()
export class ViewportService {
  private readonly breakpoints = inject(BreakpointObserver);

  /** The latest change of the window's size, once it has rested. */
  readonly resizeObserver = toSignal(fromEvent(window, 'resize').pipe(debounceTime(100)));

  isBreakpointMatching(query: string): Observable<boolean> {
    return this.breakpoints.observe(query).pipe(map(({ matches }) => matches));
  }
}
