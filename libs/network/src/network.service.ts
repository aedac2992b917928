import { Service, computed, effect, inject, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { environment } from '@wv/core/config';
import { getMonitoringPlugin } from '@wv/core/data-access';
import { announceGateway } from '@wv/core/util';
import { SharedWorkerManagerService, WSState, WWMessageType } from '@wv/domains/shared/client-trading/data-access';
import { injectAuthService } from '@wv/tokens/auth';
import { EMPTY, Subject, filter, map, merge, switchMap } from 'rxjs';

/** Whether the application is online, judging by the state of the quotes socket. */
@Service()
export class NetworkService {
  private readonly worker = inject(SharedWorkerManagerService);
  private readonly isAuthenticated = injectAuthService().isAuthenticated;
  private readonly isAuthenticated$ = toObservable(this.isAuthenticated);
  private readonly status$ = new Subject<WSState>();
  private readonly hasConnected = signal(false);
  private readonly reconnected = new Subject<void>();

  readonly connected$ = this.status$.pipe(
    filter((status) => status === WSState.Connected),
    map(() => undefined),
  );
  readonly reconnected$ = this.reconnected.asObservable();

  /** The socket has connected at least once since the client signed in. */
  readonly isReady = computed(() => this.isAuthenticated() && this.hasConnected());
  readonly isConnected = toSignal(this.status$.pipe(map((status) => status === WSState.Connected)), { initialValue: false });
  private readonly isSilent = toSignal(this.worker.receive()(WWMessageType.Silence), { initialValue: false });
  /** Prices that may be old are grey everywhere, and nothing is sent at them. */
  readonly hasLivePrices = computed(() => this.isConnected() && !this.isSilent());

  constructor() {
    this.connected$.subscribe(() => this.hasConnected.set(this.isAuthenticated()));
    effect(() => {
      if (!this.isAuthenticated()) this.hasConnected.set(false);
    });
    effect(() => document.documentElement.classList.toggle('old-prices', this.isReady() && !this.hasLivePrices()));
    // Last, because the worker manager reports its current state at once.
    this.worker.receive()(WWMessageType.Status).subscribe(this.status$);
  }

  /** Called once, by the shell. */
  init(): void {
    const closed$ = this.status$.pipe(filter((status) => status === WSState.Closed));
    const lost$ = merge(closed$, this.worker.workerRecreated$);
    this.isAuthenticated$
      .pipe(switchMap((signedIn) => (signedIn ? lost$.pipe(switchMap(() => this.connected$)) : EMPTY)))
      .subscribe(this.reconnected);
    this.reconnected.subscribe(announceGateway);

    const monitoring = environment.production ? getMonitoringPlugin() : undefined;
    if (!monitoring) return;
    this.worker
      .receive()(WWMessageType.PingPongLatency)
      .subscribe((value) => monitoring.recordMetric({ name: 'PingPongLatency', category: 'Network', value }));
  }
}
