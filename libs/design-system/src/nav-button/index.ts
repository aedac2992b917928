// Offered to applications that are built elsewhere; no page here needs it.
export * from './nav-button';
