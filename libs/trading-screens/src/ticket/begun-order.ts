import { EnvironmentInjector, type ProviderToken, Service, type Type, createEnvironmentInjector, inject } from '@angular/core';

/**
 * Keeps an order that has been begun while its ticket is away: during a look at another page, in another width, after a sheet was
 * swiped away. What it is made of comes with the ticket, so that no page has to load it earlier.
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
