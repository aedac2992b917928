import { Type } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { Routes, provideRouter } from '@angular/router';
import type { Versions } from '@wv/core/containers';
import { provideMembersArea } from './members-area';

/** Runs a feature application on its own page. */
export const startAlone = (entry: Type<unknown>, routes: Routes, applicationName: string, versions: Versions) =>
  bootstrapApplication(entry, { providers: [provideMembersArea(applicationName, versions), provideRouter(routes)] });
