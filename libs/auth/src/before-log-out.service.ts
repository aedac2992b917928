import { Service } from '@angular/core';
import { firstValueFrom, from, fromEvent, race, timer } from 'rxjs';

/** In ms: nobody waits longer for a log-out. */
const LONGEST_FAREWELL = 2000;

/**
 * What has to be done with the session before it ends, such as signing this device off from push messages. Each log-out
 * does it in the tab where it began; the session ends after two seconds in any case.
 */
@Service()
export class BeforeLogOutService {
  private readonly tasks = new Set<() => Promise<unknown>>();

  /** Holds for every log-out until the answer is called. The task logs its failures itself. */
  register(task: () => Promise<unknown>): () => void {
    this.tasks.add(task);
    return () => void this.tasks.delete(task);
  }

  hasTasks(): boolean {
    return this.tasks.size > 0;
  }

  async run(): Promise<void> {
    const done = Promise.allSettled([...this.tasks].map(async (task) => task()));
    // A page that closes has no time left: the session has to end first.
    await firstValueFrom(race<unknown[]>(from(done), timer(LONGEST_FAREWELL), fromEvent(window, 'pagehide')));
  }
}
