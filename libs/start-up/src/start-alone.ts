import type { Type } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { type Routes, provideRouter, withComponentInputBinding } from '@angular/router';
import { type Exposed, type Versions, createContainer, loadTexts } from '@wv/core/containers';
import { provideMembersArea } from './members-area';

interface Application {
  name: string;
  versions: Versions;
  /** The same table from which its container is made. */
  find: () => Promise<{ exposed: Exposed }>;
  /** The exposed module that holds the routes. */
  routes?: string;
}

/** Runs a feature application on its own page, by the same way in that the shell takes. */
export function startAlone(entry: Type<unknown>, { name, versions, find, routes = './Routes' }: Application) {
  const loadChildren = async () => {
    const [{ exposed }] = await Promise.all([find(), loadTexts(name)]);
    const container = createContainer(exposed);
    return ((await container.get(routes))() as { routes: Routes }).routes;
  };
  return bootstrapApplication(entry, {
    providers: [provideMembersArea(name, versions), provideRouter([{ path: '', loadChildren }], withComponentInputBinding())],
  });
}
