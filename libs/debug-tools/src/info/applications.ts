import { Injector, inject, runInInjectionContext } from '@angular/core';
import { environment } from '@wv/core/config';
import { type Versions, openModule, readVersions } from '@wv/core/containers';

/** Every application by its folder, with the name that testers know. */
const APPLICATIONS = {
  host: 'shell',
  funding: 'funding',
  ai: 'ai',
  research: 'research',
  copytrading: 'copytrading',
  competitions: 'competitions',
};

export interface ApplicationInfo {
  folder: string;
  name: string;
  versions: Versions;
}

/** What is deployed now. An application that does not answer is left out. */
export async function readApplications(): Promise<ApplicationInfo[]> {
  const answers = await Promise.allSettled(
    Object.entries(APPLICATIONS).map(async ([folder, name]) => ({ folder, name, versions: await readVersions(folder) })),
  );
  return answers.flatMap((answer) => (answer.status === 'fulfilled' && answer.value.versions.version ? [answer.value] : []));
}

type Flags = Readonly<Record<string, unknown>>;

/** The defaults that are built into each application. Needs an injection context. */
export async function readBuiltInFlags(): Promise<{ title: string; flags: Flags }[]> {
  const injector = inject(Injector);
  const readFrom = (application: string): Promise<Flags> =>
    runInInjectionContext(injector, () => openModule<{ default?: Flags; flags?: Flags }>(application, './Flags')).then(
      (exposed) => exposed.default ?? exposed.flags ?? {}, // others export theirs as the default
      () => ({}),
    );
  const [funding, ai, research] = await Promise.all(['funding', 'ai', 'research'].map(readFrom));
  return [
    { title: 'Host', flags: environment.featureFlags },
    { title: 'Funding', flags: funding },
    { title: 'AI', flags: ai },
    { title: 'Research', flags: research },
  ];
}
