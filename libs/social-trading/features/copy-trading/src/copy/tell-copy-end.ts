import { injectTellEnd } from '@wv/domains/shared/ui-features/notification';
import { injectExplain } from '@wv/social-trading/core/shell';
import type { CopyEnd } from './copies';

const ENDS = {
  done: 'copy_end_already',
  already: 'copy_end_already',
  refused: 'copy_end_refused',
  outdated: 'copy_end_outdated',
  unread: 'copy_end_unread',
  unknown: 'copy_end_unknown',
  over: 'portfolio_copy_ended',
} as const;

/**
 * Makes a function that tells clients how their order ended.
 * @returns Whether it was carried out.
 */
export function injectTellCopyEnd() {
  const [tell, explain] = [injectTellEnd(ENDS), injectExplain()];
  return async (ended: CopyEnd, success: string, parameters: Record<string, unknown>): Promise<boolean> => {
    if (ended.end === 'refused' && (await explain(ended.error))) return false;
    return tell(ended.end, parameters, ended.end === 'done' ? success : undefined);
  };
}
