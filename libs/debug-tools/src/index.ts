export { DebugActionsService as DebugInfoService } from './debug-actions.service';
export * from './reports/bug-report.service';
