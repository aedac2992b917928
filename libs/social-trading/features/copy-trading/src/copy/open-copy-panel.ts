import { inject } from '@angular/core';
import { DialogIds, StModalService } from '@wv/social-trading/core/shell';

/**
 * Lets a page start copying a strategy: `private readonly openCopyPanel = injectOpenCopyPanel();`, then
 * `openCopyPanel(strategyId)`.
 */
export function injectOpenCopyPanel(): (strategyId: string) => void {
  const dialogs = inject(StModalService);
  return (strategyId) => void dialogs.open(DialogIds.COPY_STRATEGY_SIDEBAR, { strategyId });
}
