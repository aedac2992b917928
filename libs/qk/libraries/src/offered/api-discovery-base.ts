import { type Observable, of } from 'rxjs';

/** Hands out a configured record of API links. */
export class ApiDiscoveryBase<Links> {
  readonly apiLinks$: Observable<Links>;

  constructor({ apiLinks }: { apiLinks: Links }) {
    this.apiLinks$ = of(apiLinks);
  }

  getHome(): Observable<Links> {
    return this.apiLinks$;
  }
}
