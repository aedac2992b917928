import { inject } from '@angular/core';
import { BugReportService, DebugInfoService } from '@wv/debug-tools';

/** Needs an injection context. */
export function startTesterTools(): void {
  inject(DebugInfoService).init();
  void inject(BugReportService).init();
}
