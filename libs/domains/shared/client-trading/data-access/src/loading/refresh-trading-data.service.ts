import { Service } from '@angular/core';
import { Subject } from 'rxjs';

/** Asks all loaders of trading data to load again. */
@Service()
export class RefreshTradingDataService {
  private readonly requests = new Subject<void>();
  readonly refreshTradingData$ = this.requests.asObservable();

  refreshTradingData(): void {
    this.requests.next();
  }
}
