import { Service } from '@angular/core';
import { getNativePlugin } from '@wv/core/util';
import { BehaviorSubject } from 'rxjs';

interface NativeApp {
  addListener(event: 'appStateChange', listener: (state: { isActive: boolean }) => void): unknown;
}

/** Whether the phone application is in the foreground. In a browser that stays true; `tabVisible` tells of the page. */
@Service()
export class AppStateService {
  private readonly inForeground = new BehaviorSubject(true);
  readonly appInForeground$ = this.inForeground.asObservable();

  init(): void {
    getNativePlugin<NativeApp>('App')?.addListener('appStateChange', ({ isActive }) => this.inForeground.next(isActive));
  }
}
