import { Service } from '@angular/core';
import { environment } from '@wv/core/config';
import { type Observable, of } from 'rxjs';

@Service()
export class WebTraderWsUriStateService {
  getWebTraderWsUri(): Observable<string> {
    return of(environment.webSocketUrl);
  }
}
