export * from './amity.events';
export * from './sample-evenly';
export * from './validate-user-dialog.module';
export * from './viewport.service';
