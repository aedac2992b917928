// Offered to applications that are built elsewhere; no page here needs these.
export * from './shared-worker-polyfill';
export * from './tabs.service';
