import { type Signal, computed, inject } from '@angular/core';
import { ExtendedProfileStore } from './extended-profile.store';

/** The client's names, loaded when somebody first asks; empty until then. */
export function injectClientName(): Signal<{ firstName: string; lastName: string }> {
  const profiles = inject(ExtendedProfileStore);
  profiles.load();
  return computed(() => {
    const name = profiles.profile()?.personalInfo?.name;
    return { firstName: name?.firstName ?? '', lastName: name?.lastName ?? '' };
  });
}
