import { Service } from '@angular/core';

const shared = globalThis as { __effectsRegistrySTnC?: Set<string> };

/** Makes sure that something runs only once in a window, whichever application asks first. */
@Service()
export class EnsurerService {
  private readonly names = (shared.__effectsRegistrySTnC ??= new Set());

  /** True for the first who asks under this name. */
  ensureSingleton(name: string): boolean {
    return !this.names.has(name) && !!this.names.add(name);
  }
}
