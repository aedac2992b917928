import { type Injector, effect, runInInjectionContext } from '@angular/core';
import { CompetitionsStore, nextMomentOf } from '@wv/social-trading/core/competitions';

/** One list says whether anything is due; only then comes the code that follows it. */
export function watchCompetitions(injector: Injector): void {
  const { competitions, load } = injector.get(CompetitionsStore);
  load();
  const watching = runInInjectionContext(injector, () =>
    effect(() => {
      if (nextMomentOf(competitions()) === undefined) return;
      watching.destroy();
      import('./start-competition-watch').then(
        ({ startCompetitionWatch }) => startCompetitionWatch(injector),
        () => undefined, // the page of competitions loads it as well
      );
    }),
  );
}
