export * from './amity.events';
export * from './dialog-ids';
export * from './modal.service';
export * from './sample-evenly';
export * from './subscription-holder.component';
export * from './toaster-notification.service';
export * from './validate-user-dialog.module';
export * from './viewport.service';
