import { isPhoneShell } from '@wv/core/util';
import { readRelease } from './open-application';

/** What some browsers tell of their line. */
interface Line {
  saveData?: boolean;
  type?: string;
}

/**
 * Fetches what the first visits to feature applications would wait for, one file after another, unless the client pays for what
 * they load. The browser keeps the files, and runs none of them.
 */
export async function fetchAhead(signal: AbortSignal): Promise<void> {
  const { connection } = navigator as { connection?: Line };
  if (isPhoneShell() || connection?.saveData || connection?.type === 'cellular') return;
  const { applications } = await readRelease();
  const files = new Set(Object.values(applications).flatMap((application) => application?.files ?? []));
  for (const file of files) {
    const answer = await fetch(import.meta.resolve(file), { priority: 'low', signal });
    await answer.arrayBuffer();
  }
}
