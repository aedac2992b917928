import { Service } from '@angular/core';

/** What has to be cleaned up once, at the next end of the session. */
@Service()
export class AuthCleanupService {
  private callbacks: (() => void)[] = [];

  register(callback: () => void): void {
    this.callbacks.push(callback);
  }

  execute(): void {
    const callbacks = this.callbacks;
    this.callbacks = [];
    for (const callback of callbacks) callback();
  }
}
