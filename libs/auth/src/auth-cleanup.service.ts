import { Service } from '@angular/core';

/** What to clean up once, at the end of the session. */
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
