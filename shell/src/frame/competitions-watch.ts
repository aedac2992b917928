import { Injector, effect, inject } from '@angular/core';
import { loadInBackground } from '@wv/core/containers';
import { CompetitionsStore, nextMomentOf } from '@wv/social-trading/core/competitions';

/** One list says whether anything is due; only then comes the code that follows it. Needs an injection context. */
export function watchCompetitions(): void {
  const [injector, { competitions, load }] = [inject(Injector), inject(CompetitionsStore)];
  load();
  const watching = effect(() => {
    if (nextMomentOf(competitions()) === undefined) return;
    watching.destroy();
    loadInBackground(injector, () => import('./start-competition-watch').then((file) => () => inject(file.CompetitionWatch)));
  });
}
