import { EnvironmentInjector, inject } from '@angular/core';

type Load = () => Promise<readonly (new () => object)[]>;

/** What answers the events of this library. */
export const loadVocabulary: Load = async () => (await import('./vocabulary')).vocabulary;

/**
 * From now on, answers the events of these areas. Our own pages call the stores instead, so the code for this is only loaded for
 * applications that are built elsewhere.
 */
export async function answerEvents(...areas: readonly Load[]): Promise<void> {
  const injector = inject(EnvironmentInjector);
  const classes = await Promise.all(areas.map((load) => load()));
  for (const each of classes.flat()) injector.get(each);
}
