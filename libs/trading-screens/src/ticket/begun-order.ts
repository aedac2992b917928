import { EnvironmentInjector, type ProviderToken, Service, type Type, createEnvironmentInjector, inject } from '@angular/core';

/**
 * Keeps a half-filled order while its ticket is gone: because the client looks at another page, has resized the window or has
 * swiped the sheet away. The code of the order comes with the ticket, so that no page has to load it earlier.
 */
@Service({ autoProvided: false })
export class BegunOrder {
  private readonly injector = inject(EnvironmentInjector);
  private parts?: EnvironmentInjector;

  find<Part>(part: ProviderToken<Part>, parts: Type<unknown>[]): Part {
    this.parts ??= createEnvironmentInjector(parts, this.injector);
    return this.parts.get(part);
  }
}
