import { Service } from '@angular/core';
import type { Copy } from '@wv/social-trading/core/copies';
import { Subject, combineLatest, filter, firstValueFrom, from, map, startWith, switchMap } from 'rxjs';
import type { CopyEnd } from './copy-reading';

/** Ends after which the copy goes on as before, for all that its client knows. */
const IN_VAIN: readonly CopyEnd['end'][] = ['refused', 'left'];

/** Getting out of a copy waits for no other change of it. Once the client is out, nobody needs to hear what became of those. */
@Service()
export class Exits {
  private readonly begun = new Subject<{ id: string; ended: Promise<CopyEnd> }>();

  begin({ id }: Pick<Copy, 'id'>, ended: Promise<CopyEnd>): void {
    this.begun.next({ id, ended });
  }

  /** How a change ends, unless the client gets out of the copy before. An exit that is under way is waited for. */
  unlessOut<End extends object>({ id }: Pick<Copy, 'id'>, change: Promise<End>): Promise<End | { end: 'overtaken' }> {
    const isOut$ = this.begun.pipe(
      filter((exit) => exit.id === id),
      switchMap(({ ended }) =>
        from(ended).pipe(
          map(({ end }) => !IN_VAIN.includes(end)),
          startWith(undefined),
        ),
      ),
      startWith(false),
    );
    return firstValueFrom(
      combineLatest([isOut$, from(change).pipe(startWith(undefined))]).pipe(
        map(([isOut, ended]) => (isOut ? ({ end: 'overtaken' } as const) : isOut === false ? ended : undefined)),
        filter((ended) => ended !== undefined),
      ),
    );
  }
}
