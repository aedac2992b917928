export * from './dialog.service';
