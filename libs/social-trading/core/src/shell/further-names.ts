// Offered to applications that are built elsewhere; no page here needs these.
export * from './amity.events';
export * from './sample-evenly';
export * from './validate-user-dialog.module';
export * from './viewport.service';
